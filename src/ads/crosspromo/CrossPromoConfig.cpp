#include "ads/crosspromo/CrossPromoConfig.h"

namespace vexmo::ads {

namespace {
const RegisterAsset<CrossPromoConfig> registered("CrossPromoConfig");
}

const CrossPromoConfig& CrossPromoConfig::GetOrCreateInstance() {
  const std::string name = "CrossPromoConfig";
  return Assets::Exists(name) ? Assets::Named<CrossPromoConfig>(name) : Assets::Make<CrossPromoConfig>(name);
}

}  // namespace vexmo::ads
