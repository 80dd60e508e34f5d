/*
 * Decides by switch, days since the start and app version whether a context may ask.
 */
#include "shell/push/TrackingPermissionConfig.h"

#include "engine/core/Version.h"
#include "platform/Device.h"

namespace vexmo::shell {

bool TrackingPermissionContextConfig::IsEnabled(int daysSinceStart) const {
  if (!Enabled || daysSinceStart < MinDaysSinceStart) return false;
  if (MinAppVersion.empty()) return true;
  const auto own = Version::Parse(platform::Device::Get().AppVersion()), least = Version::Parse(MinAppVersion);
  // A version that can't be parsed, on either side, means no.
  return own && least && *own >= *least;
}

}  // namespace vexmo::shell
