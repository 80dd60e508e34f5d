/*
 * Joins the service lists of all ServicesSource assets into one. Each call builds it anew and
 * keeps duplicates and empty entries, so callers must expect both.
 */
#include "services/container/ServicesSource.h"

#include "engine/objects/AssetsOfType.h"

namespace vexmo::services {

std::vector<Ref<AbstractService>> ServicesSource::All() {
  std::vector<Ref<AbstractService>> all;
  for (const std::string& name : AssetsOfType("ServicesSource")) {
    const auto& listed = Assets::Named<ServicesSource>(name)._services;
    all.insert(all.end(), listed.begin(), listed.end());
  }
  return all;
}

const Register<ServicesSource> registered;

}  // namespace vexmo::services
