#pragma once

namespace vexmo::shell {

// Reports the player's push settings: once, and then whenever they have changed.
class PushOptInTracking {
 public:
  static void InvokeUpdateIn(double delay);              // in place of a report that still waits
  static void TrackPushSettings(int systemPushSetting);  // 1 when the device allows them
  // For a platform that tells of its setting by itself.
  static void OnPushSettingReceived(int systemPushSetting) { TrackPushSettings(systemPushSetting); }
};

}  // namespace vexmo::shell
