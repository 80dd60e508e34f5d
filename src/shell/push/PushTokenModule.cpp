/*
 * Fetches the device's push token at login and links it to the player, then unlinks it when a
 * logout starts. The token is kept in memory for later logins of the same run, and in Preferences
 * so that a new run can tell whether it has changed.
 */
#include "account/VexmoUserMethods.h"
#include "engine/data/Preferences.h"
#include "services/extensions/StringExtensions.h"
#include "tracking/modules/AbstractSdkModule.h"
#include "tracking/wrappers/MessagingWrapper.h"

namespace vexmo::shell {

namespace {
constexpr const char* LastTokenKey = "last_push_token";
}  // namespace

// Tells the server this device's address for as long as a player is logged in on it.
class PushTokenModule : public tracking::AbstractSdkModule {
 public:
  static std::string GetCachedToken() { return Preferences::GetText(LastTokenKey); }
  static void SetCachedToken(const std::string& token) { Preferences::SetText(LastTokenKey, token); }

 protected:
  void OnSdkAvailable() override { Note("Services are ready"); }

  void OnLogin() override {
    auto& user = UserMethods();
    Note(fmt::format("Login OK - userId:{}", services::TrueOrFalse(user.GetUserId() != 0)));
    // Nothing takes this listener off at logout, so it is removed before it is added; otherwise a
    // second login would unregister the token twice.
    user.OnLogoutStarted.Remove({this, &PushTokenModule::UnregisterPushId});
    user.OnLogoutStarted.Add({this, &PushTokenModule::UnregisterPushId});

    if (!_token.empty()) {
      Note("We already have a token for the session, linking it to the current user");
      user.RequestRegisterPushId(_token);
      return;
    }
    Note("Requesting a new token");
    tracking::MessagingWrapper::GetTokenAsync()
        .Then(this, [this](const std::string& token) { OnTokenFetched(token); })
        .Catch(this, [this](const std::exception& error) { Note(fmt::format("No token: {}", error.what())); });
  }

  void OnLogout() override { Note("Logout OK"); }

 private:
  void OnTokenFetched(const std::string& token) {
    _token = token;
    Note("Got a messaging token: ");
    // Has to come before SetCachedToken, or the token would be compared with itself. The result
    // only affects the log: the token is registered either way.
    if (!token.empty() && token == GetCachedToken()) Note("The messaging token is the same as the previous one");
    UserMethods().RequestRegisterPushId(token);
    SetCachedToken(token);
  }

  // Runs on OnLogoutStarted rather than in OnLogout. _token stays set, so the next login can link
  // it without fetching it again.
  void UnregisterPushId() {
    if (_token.empty()) return Note("No token was set, nothing will be removed from the server");
    Note("Removing token from server");
    UserMethods().RequestUnregisterPushId(_token).Then(this, [this] { Note("Removed token from server"); });
  }

  std::string _token;  // serves every login of this run
};

const Register<PushTokenModule> registered;

}  // namespace vexmo::shell
