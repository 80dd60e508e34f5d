/*
 * Reads the ads configuration from its client property, and keeps the debug switches by key in a
 * map apart from it.
 */
#include "ads/AdsConfig.h"

#include "backend/HubModules.h"

namespace vexmo::ads {

namespace {
struct LocalOverrides : std::map<std::string, bool> {};
}  // namespace

AdsConfig AdsConfig::GetConfig() { return backend::ClientProperty<AdsConfig>("AdsConfig"); }

void AdsConfig::SetDisableLocalOverride(std::string_view key, bool disable) {
  ProcessWide<LocalOverrides>()[std::string(key)] = disable;
}

bool AdsConfig::GetDisableLocalOverride(std::string_view key) {
  // A key that was never set reads as false, since operator[] adds a default entry for it.
  return ProcessWide<LocalOverrides>()[std::string(key)];
}

}  // namespace vexmo::ads
