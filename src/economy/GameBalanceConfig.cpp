/*
 * Looks the property up in the server's settings on each call, and yields nothing without the
 * module.
 */
#include "economy/GameBalanceConfig.h"

#include "backend/HubModules.h"

namespace vexmo::economy {

std::optional<GameBalanceConfig> GameBalanceConfig::TryGet() {
  auto* common = backend::FindModule<backend::CommonMethods>();
  return common ? common->SettingsData().GetClientProperty<GameBalanceConfig>(key) : std::nullopt;
}

}  // namespace vexmo::economy
