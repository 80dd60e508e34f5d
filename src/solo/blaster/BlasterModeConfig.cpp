/*
 * Forwards both calls to the one BlasterModeService, so a caller can read the configuration
 * without including the service.
 */
#include "solo/blaster/BlasterModeConfig.h"

#include "solo/blaster/BlasterModeService.h"

namespace vexmo::solo {

std::shared_ptr<const BlasterModeConfig> BlasterModeConfigHelper::Config() {
  return BlasterModeService::Instance().Config();
}

std::shared_ptr<const BlasterModeEventConfig> BlasterModeConfigHelper::GetCurrentEventConfig() {
  return BlasterModeService::Instance().GetCurrentEventConfig();
}

}  // namespace vexmo::solo
