#include "services/container/ServicesSource.h"

namespace vexmo::services {

namespace {
const RegisterAsset<ServicesSource> source("ServicesSource");
constexpr const char* AssetName = "ServicesSource";
}  // namespace

std::vector<Ref<AbstractService>> ServicesSource::Services() {
  if (!Assets::Exists(AssetName)) return {};
  return Assets::Named<ServicesSource>(AssetName)._services;
}

}  // namespace vexmo::services
