/*
 * Connects the dynamic link event to DeepLinkingService between login and logout, and notes each
 * stage. OnLogin and OnLogout must name the same handler, or the removal would not match.
 */
#include "account/VexmoUserMethods.h"
#include "shell/links/DeepLinkingService.h"
#include "tracking/CrashReportModule.h"
#include "tracking/modules/AbstractSdkModule.h"
#include "tracking/wrappers/DynamicLinksWrapper.h"

namespace vexmo::shell {

using tracking::DynamicLinksWrapper;

namespace {

// Takes the link service's links while a player is logged in. The service delivers each one once.
class DynamicLinksModule : public tracking::AbstractSdkModule {
  void OnSdkAvailable() override { Note("Available"); }

  void OnLogin() override {
    // Removing first keeps a second login without a logout from handling every link twice.
    DynamicLinksWrapper::OnDynamicLinkReceived().Remove({this, &DynamicLinksModule::OnLink});
    DynamicLinksWrapper::OnDynamicLinkReceived().Add({this, &DynamicLinksModule::OnLink});
    tracking::CrashReportModule::SetKey("DynamicLinksModule", "Available");
    // Records only whether user data is present, not the id itself.
    Note(UserMethods().HasLocalUserData() ? "Login OK - userId:True" : "Login OK - userId:False");
  }

  void OnLogout() override {
    Note("Logout OK");
    DynamicLinksWrapper::OnDynamicLinkReceived().Remove({this, &DynamicLinksModule::OnLink});
  }

  void OnLink(const platform::DynamicLink& link) {
    // The service weighs how strong the match is, so the note below is also written for links it
    // turns down.
    DeepLinkingService::Instance().OnDynamicLinkReceived(link);
    Note("Received dynamic link " + link.url);
  }
};

}  // namespace

const Register<DynamicLinksModule> registered;

}  // namespace vexmo::shell
