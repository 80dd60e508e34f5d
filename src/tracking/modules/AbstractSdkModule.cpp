/*
 * Joins two signals that may come in either order, the service being available and a login, and
 * calls OnLogin when the second arrives. The two flags remember what has happened so far.
 */
#include "tracking/modules/AbstractSdkModule.h"

#include "account/LocalPlayer.h"
#include "tracking/wrappers/SdkAppWrapper.h"

namespace vexmo::tracking {

void AbstractSdkModule::Start() {
  Note("Listening");
  SdkAppWrapper::AddOnAvailable({this, &AbstractSdkModule::HandleAvailable});
  UserMethods().OnLoginSuccess.Add({this, &AbstractSdkModule::HandleLoginSuccess});
  UserMethods().OnLogoutCompleted.Add({this, &AbstractSdkModule::HandleLogout});
  // A player may be logged in before this subscribes.
  if (UserMethods().HasLocalUserData()) HandleLogin();
}

account::VexmoUserMethods& AbstractSdkModule::UserMethods() { return account::UserMethods(); }

std::string AbstractSdkModule::Tagged(std::string_view moduleName, std::string_view text) {
  return fmt::format("<color=magenta>[{}]</color> - {}", moduleName, text);
}

void AbstractSdkModule::Note(std::string_view text) const { Log::Information(Tagged(Class().name, text)); }

void AbstractSdkModule::HandleAvailable() {
  if (std::exchange(_sdkAvailableCalled, true)) return;
  OnSdkAvailable();
  if (_loginCalled) OnLogin();
}

void AbstractSdkModule::HandleLogin() {
  // The exchange comes first, so a login that precedes the service is remembered for
  // HandleAvailable.
  if (!std::exchange(_loginCalled, true) && _sdkAvailableCalled) OnLogin();
}

void AbstractSdkModule::HandleLogout() {
  // Lets the next login count again.
  _loginCalled = false;
  OnLogout();
}

}  // namespace vexmo::tracking
