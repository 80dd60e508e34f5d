/*
 * Gives the promotions' configuration by its asset name, and makes one under that name when none
 * exists.
 */
#include "ads/crosspromo/CrossPromoConfig.h"

namespace vexmo::ads {

const CrossPromoConfig& CrossPromoConfig::GetOrCreateInstance() {
  const std::string name = "CrossPromoConfig";
  return Assets::Exists(name) ? Assets::Named<CrossPromoConfig>(name) : Assets::Make<CrossPromoConfig>(name);
}

const Register<CrossPromoConfig> registered;

}  // namespace vexmo::ads
