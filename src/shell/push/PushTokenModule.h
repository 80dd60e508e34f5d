#pragma once

#include "tracking/modules/AbstractSdkModule.h"

namespace vexmo::shell {

// Tells the server this device's address for as long as a player is logged in on it.
class PushTokenModule : public tracking::AbstractSdkModule {
 public:
  static std::string GetCachedToken();
  static void SetCachedToken(const std::string& token);

 protected:
  void OnSdkAvailable() override { Note("Services are ready"); }
  void OnLogin() override;
  void OnLogout() override { Note("Logout OK"); }

 private:
  void OnTokenFetched(const std::string& token);
  void UnregisterPushId();

  std::string _token;  // serves every login of this run
};

}  // namespace vexmo::shell
