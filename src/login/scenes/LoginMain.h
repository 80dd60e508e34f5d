/*
 * Declares the component that leads through the login: it holds the screens, the displayers and
 * the waiting overlay, and takes the outcome of account calls in handlers of its own. The public
 * calls return no result; success, failure and a required registration each have a private handler
 * instead. What is configured comes in through the field table, while _unchosenLocale and _isNew
 * stay out of it as state of the running login.
 */
#pragma once

#include "account/VexmoUserMethods.h"
#include "account/state/PersistedState.h"
#include "login/picker/AccountPickerPopup.h"
#include "login/scenes/LoginWait.h"
#include "login/screens/ForceUpdateController.h"
#include "ui/displayers/UIStackDisplayer.h"
#include "ui/popups/PopupDisplayerHelper.h"

namespace vexmo::login {

// The way from the start into the game. Somebody who has played before sees no screen on it; everybody else is led by
// what the account module tells.
class LoginMain : public Component {
 public:
  static constexpr const char* HasAcceptedTermsSettingsKey = "HasAcceptedTerms";

  void ShowLoginStart();
  void ShowLogin();
  void ShowCreateAccount();
  // The country screen reads such a flag from its LoginMainSubViewModel, and turns off both the
  // header's back button and Android's back navigation with it.
  void ShowChooseCountry(bool disableBackButton);
  void ShowAccountPicker(const std::vector<connector::SessionUser>& accounts, const Action<>& onDismissed);
  // Says why when the game isn't open yet in the account's language.
  void TryLoginUser(const connector::SessionUser& account, const AccountList& accounts, const Action<>& onDismissed);
  void LoginUser(const connector::SessionUser& account);
  // With the guest account of this device, or a new one.
  void ContinueAsGuest();
  // Dereferences _wait unchecked, so the reference has to be set before this is called. A wait
  // begun on it lasts until End, unless the queue's Stop ends it first.
  LoginWait& Wait() const { return *_wait; }

  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDestroy() override;

  // The strings are names in their own right, so renaming a member doesn't change them:
  // "userState" stands for _persistedUserState.
  static constexpr auto Fields() {
    using L = LoginMain;
    return FieldTable(Field("userMethods", &L::_userMethods), Field("popups", &L::_popupHelper),
                      Field("wait", &L::_wait), Field("userState", &L::_persistedUserState),
                      Field("accessibilityTerms", &L::_accessibilityTermsOfServicePopup),
                      Field("displayer", &L::_displayer), Field("popupDisplayer", &L::_popupDisplayer),
                      Field("accountPicker", &L::_accountPicker), Field("loginStart", &L::_loginStart),
                      Field("createAccount", &L::_createAccount), Field("login", &L::_login),
                      Field("chooseCountry", &L::_chooseCountry), Field("nextScene", &L::_nextSceneName),
                      Field("loadNextSceneDelay", &L::_loadNextSceneDelay), Field("logBodies", &L::_logBodies));
  }

 private:
  void TryAgain();
  void ShowMessage(const std::shared_ptr<ui::GenericPopupData>& message, const Action<>& closed);
  bool IsReturningPlayer() const;
  void ListenToAccount(bool listens);
  void ShowScreen(const Ref<ui::UIViewController>& screen, bool disableBackButton = false);

  bool TellOfUnaskedLogout(const Action<>& ended, const Action<>& deleted);
  void OnRegistrationRequired();
  void OnShowAccountPicker(const std::vector<connector::SessionUser>& accounts);
  // Takes the action by value, since a coroutine keeps its own copy across suspensions, while a
  // reference could outlast the caller's object.
  Routine AskForFlag(Action<> onClosed);
  void OnLoginStarted();
  // By reference, so that the exception keeps its real type: ProblemOfLogin finds a server refusal
  // by dynamic_cast, which a copy as std::exception would defeat.
  void OnLoginError(const std::exception& failure);
  void OnLoginCompleted(const backend::LoginResult& result);
  void OnCreateUserFailed(const std::exception& failure);
  void OnViewShown(ui::UIViewController* view);
  void OnStateReadFailed();

  void ContinueWithTerms(bool haveBeenAccepted);
  void RequestTerms();
  void OnTermsInteraction(const std::string& element);
  void OnTermsAccepted();
  Routine LoadNextScene();
  void GiveAdsGracePeriod() const;

  void Inform(const std::string& message, const Action<>& closed);
  void NavigateBack();
  void AskToQuit();

  Ref<account::VexmoUserMethods> _userMethods;
  Ref<ui::PopupDisplayerHelper> _popupHelper;
  Ref<LoginWait> _wait;
  Ref<account::VexmoPersistedUserState> _persistedUserState;
  Ref<ui::UIViewController> _accessibilityTermsOfServicePopup;
  Ref<ui::UIStackDisplayer> _displayer;
  Ref<ui::UIPopupDisplayer> _popupDisplayer;
  Ref<ui::UIViewController> _accountPicker, _loginStart, _createAccount, _login, _chooseCountry;
  // This name and the delay below have entries in the field table, so the values here are
  // defaults.
  std::string _nextSceneName = "GameScene";
  double _loadNextSceneDelay = 0.3;
  bool _logBodies = false;
  std::string _unchosenLocale;  // the current one until the player chooses a flag
  bool _isNew = false;          // the terms were accepted a moment ago
};

}  // namespace vexmo::login
