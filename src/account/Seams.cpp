/*
 * Lets the services layer reach the account and the settings through its own interfaces, without
 * knowing the account classes. FillSeams creates one adapter for each interface and hands it over
 * to its seam. The adapters look up their assets when they are constructed, so these have to be
 * there before FillSeams runs.
 */
#include "account/Seams.h"

#include "account/VexmoUserMethods.h"
#include "account/state/PersistedState.h"
#include "services/seams/Account.h"
#include "services/seams/GameSettings.h"

namespace vexmo::account {

namespace {

class AccountAdapter : public services::Account, public Owner {
 public:
  bool HasLocalUserData() const override { return _methods.HasLocalUserData(); }
  std::string GetLocale() const override { return _methods.UserData().GetLocale(); }
  Event<>& OnLogoutCompleted() override { return _methods.OnLogoutCompleted; }

  // Listens when somebody asks for it, which is after the hub: its modules come first.
  Event<>& OnLoginSuccess() override {
    // Removing before adding keeps a single listener however often the event is asked for.
    // Otherwise three calls would make Tell fire three times for one login.
    _methods.OnLoginSuccess.Remove({this, &AccountAdapter::Tell});
    _methods.OnLoginSuccess.Add({this, &AccountAdapter::Tell});
    return _onLoginSuccess;
  }

 private:
  // Drops the result, because the event on the services side takes no argument.
  void Tell(const backend::LoginResult&) { _onLoginSuccess(); }

  VexmoUserMethods& _methods = Assets::Named<VexmoUserMethods>("VexmoUserMethods");
  Event<> _onLoginSuccess;
};

class SettingsAdapter : public services::GameSettings {
 public:
  bool IsSfxEnabled() const override { return _state.Settings().sfxEnabled; }

 private:
  VexmoPersistedUserState& _state = Assets::Named<VexmoPersistedUserState>("PrivateState");
};

}  // namespace

void FillSeams() {
  services::Seam<services::Account>::Fill(std::make_unique<AccountAdapter>());
  services::Seam<services::GameSettings>::Fill(std::make_unique<SettingsAdapter>());
}

}  // namespace vexmo::account
