#pragma once

#include "account/VexmoUserMethods.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::backend {
struct SettingsData;
}

namespace vexmo::tracking {

class TrackingParameters;

// Gives the typed events their parameter source, and sends the ping while somebody is logged in.
class TrackingInitializer : public services::PersistentSingleton<TrackingInitializer> {
 public:
  static constexpr int DefaultPingInterval = 30;

  void Start() override;
  void DebugPing() const;  // writes the common variables to the log

  static constexpr auto Fields() {
    return FieldTable(Field("userMethods", &TrackingInitializer::_userMethods),
                      Field("userData", &TrackingInitializer::_userData));
  }

 private:
  void InstallProvider();
  void OnLogin(const backend::LoginResult&);
  void OnLogout();
  void OnSettingsReceived(const backend::SettingsData&);
  Routine SchedulePing(int interval);

  Ref<account::VexmoUserMethods> _userMethods;
  Ref<account::VexmoPersistedUserData> _userData;
  int _pingInterval = DefaultPingInterval;
  std::shared_ptr<const TrackingParameters> _trackingParameters;
};

}  // namespace vexmo::tracking
