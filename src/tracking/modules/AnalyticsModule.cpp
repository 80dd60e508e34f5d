/*
 * Turns collection on when the base class reports the service available, and at each login hands
 * the player's id to the analytics wrapper and sets a key for crash reports.
 */
#include "account/VexmoUserMethods.h"
#include "platform/Analytics.h"
#include "tracking/CrashReportModule.h"
#include "tracking/wrappers/AnalyticsWrapper.h"

namespace vexmo::tracking {

namespace {

// Switches the analytics service on and names the player to it.
class AnalyticsModule : public AbstractSdkModule {
 protected:
  void OnSdkAvailable() override {
    platform::Analytics::Get().SetCollection(true);
    Note("Available");
  }
  void OnLogin() override {
    const int64_t userId = UserMethods().GetUserId();
    AnalyticsWrapper::SetUserId(std::to_string(userId));
    CrashReportModule::SetKey("AnalyticsModule", "Available");
    // The log tells whether the id is non-zero, not the id itself.
    Note(userId != 0 ? "Login OK - userId:True" : "Login OK - userId:False");
  }
  void OnLogout() override { Note("Logout OK"); }
};

}  // namespace

const Register<AnalyticsModule> registered;

}  // namespace vexmo::tracking
