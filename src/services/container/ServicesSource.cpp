#include "services/container/ServicesSource.h"

#include "engine/core/ProcessWide.h"

namespace vexmo::services {

namespace {
const RegisterAsset<ServicesSource> source("ServicesSource");
constexpr const char* AssetName = "ServicesSource";

struct Loaded {
  Ref<ServicesSource> instance;
};
}  // namespace

const ServicesSource* ServicesSource::Instance() {
  auto& instance = ProcessWide<Loaded>().instance;
  if (!instance && Assets::Exists(AssetName)) instance = Assets::Named<ServicesSource>(AssetName);
  return instance;
}

}  // namespace vexmo::services
