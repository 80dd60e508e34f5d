/*
 * Brings the player through login and terms to the next scene. Start sends a returning player
 * straight to LoadNextScene; for others it listens to the account module, whose events open the
 * screens, the account picker or a message. A completed login goes to ContinueWithTerms, and from
 * there to LoadNextScene, directly or once the terms are accepted. LoadNextScene holds the loaded
 * scene back until the user state and the login are there. The waiting view _wait runs meanwhile
 * and is ended before the player is asked something.
 */
#include "login/scenes/LoginMain.h"

#include "account/UnaskedLogout.h"
#include "account/seams/PrivacyCentre.h"
#include "account/seams/TermsOfService.h"
#include "account/state/VexmoUserStateMethods.h"
#include "ads/AdsConfig.h"
#include "ads/AdsUserState.h"
#include "backend/HubModules.h"
#include "engine/data/Preferences.h"
#include "engine/input/Input.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screen.h"
#include "login/scenes/LoginProblems.h"
#include "login/scenes/SetUpProcess.h"
#include "login/screens/LoginMainSubViewModel.h"
#include "login/screens/NewPlayerFlow.h"
#include "platform/Device.h"
#include "platform/ScreenReader.h"
#include "services/texts/ScriptLocalization.h"
#include "shell/links/DeepLinkingService.h"
#include "social/network/FacebookIntegration.h"
#include "tracking/Tracking.h"
#include "ui/blur/FullScreenAnimatedBlur.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/popups/AccessibilityTermsOfServicePopup.h"
#include "ui/seams/ConsentCentre.h"

namespace vexmo::login {

using backend::CommonMethods;
using connector::SessionUser;
using services::VXLanguageHelper;
using tracking::FirstTimeFunnel;
using tracking::Tracking;
using ui::GenericPopupData;
using ui::LoadingIndicatorFullscreen;
using PopupResult = GenericPopupData::PopupResult;

namespace {

// Dereferenced untested, so the module has to be registered with the hub by the time this is
// called.
CommonMethods& Common() { return *backend::FindModule<CommonMethods>(); }
bool HaveTermsBeenAccepted() { return Preferences::GetInt(LoginMain::HasAcceptedTermsSettingsKey) == 1; }

// A player whose language was closed has left without a logout. For the next one the server is asked anew.
void ForgetAcceptance() {
  Preferences::Delete(LoginMain::HasAcceptedTermsSettingsKey);
  Common().SettingsData().ClearMemoryAndFile();
}

}  // namespace

void LoginMain::Awake() {
  const bool isDebug = platform::Device::Get().IsDebugBuild();
  Log::SetLowestLevel(isDebug ? LogLevel::Information : LogLevel::Error);
  connector::QueueExecutor& queue =
      backend::Vantor::Instance()->QueueExecutor();  // the hub wakes with the first login scene
  // Bodies are logged only when both hold: a debug build and the switch.
  if (isDebug && _logBodies) queue.LogHTTPBodies = true;
}

void LoginMain::Start() {
  SetUpProcess();
  // Read before anything here sets a locale. LoginUser compares with it to tell whether the player
  // has chosen a flag since.
  _unchosenLocale = VXLanguageHelper::GetCurrentLocale();
  _wait->OnTryAgain.Add({this, &LoginMain::TryAgain});
  _wait->Begin();
  social::FacebookIntegration::Init([] {
    if (social::FacebookIntegration::IsLoggedIn()) social::FacebookIntegration::Load();
  });
  if (auto* states = backend::FindModule<account::VexmoUserStateMethods>())
    states->LoginReadFailed.Add({this, &LoginMain::OnStateReadFailed});

  if (IsReturningPlayer()) {
    VXLanguageHelper::SetLocale(_userMethods->UserData().GetLocale());
    StartRoutine(LoadNextScene());
    return Tracking::TrackStartupTime("LoginScreen", "Skipped");
  }
  // Accepted terms at this point mean that one of the other two tests failed: there is no local
  // user, or the user's language isn't enabled.
  if (HaveTermsBeenAccepted()) ForgetAcceptance();
  // Listens before the login is sent, so that no answer is missed.
  ListenToAccount(true);
  if (_userMethods->IsLoggedOut()) _userMethods->LoginOrRegister();
  _displayer->OnViewShown.Add({this, &LoginMain::OnViewShown});
}

// All three have to hold. A known user with accepted terms but a disabled locale still goes
// through the login.
bool LoginMain::IsReturningPlayer() const {
  return _userMethods->HasLocalUserData() && VXLanguageHelper::IsLocaleEnabled(_userMethods->UserData().GetLocale()) &&
         HaveTermsBeenAccepted();
}

// One list serves for adding and removing, so the two can't drift apart. Each listener is built
// anew from the same object and method, and removal relies on such actions being equal.
void LoginMain::ListenToAccount(bool listens) {
  const auto follow = [listens](auto& event, auto listener) { listens ? event.Add(listener) : event.Remove(listener); };
  account::VexmoUserMethods& user = *_userMethods;
  const Action<> notice(this, &LoginMain::OnRegistrationRequired);
  if (listens)
    user.AddOnRegistrationRequired(notice);
  else
    user.RemoveOnRegistrationRequired(notice);
  follow(user.ShowAccountPicker, Action<const std::vector<SessionUser>&>(this, &LoginMain::OnShowAccountPicker));
  follow(user.OnLoginStarted, Action<>(this, &LoginMain::OnLoginStarted));
  follow(user.OnLoginError, Action<const std::exception&>(this, &LoginMain::OnLoginError));
  follow(user.OnLoginSuccess, Action<const backend::LoginResult&>(this, &LoginMain::OnLoginCompleted));
  follow(user.OnCreateUserFailed, Action<const std::exception&>(this, &LoginMain::OnCreateUserFailed));
}

// Removes the listeners even if Start returned before adding them, as it does for a returning
// player.
void LoginMain::OnDestroy() { ListenToAccount(false); }

// What a server refused is not sent again by itself.
void LoginMain::TryAgain() {
  const backend::Vantor& hub = *backend::Vantor::Instance();
  // While the queue is busy an answer may still come, so the login is repeated only when nothing
  // is under way.
  const bool isIdle = hub.QueueExecutor().IsIdle();
  if (_displayer->HasActiveViews()) {  // the player asks again from there, whoever may be logged in already
    if (isIdle) _wait->End();
  } else if (hub.IsLoggedIn()) {
    // Already logged in, so only the data that is still missing is asked for again.
    if (!_persistedUserState->IsSet()) backend::FindModule<account::VexmoUserStateMethods>()->ReadAtLogin();
    if (!Common().SettingsAge()) Common().RequestGetSettings();
  } else if (isIdle) {
    _userMethods->LoginOrRegister();
  }
}

// The screens.

void LoginMain::ShowScreen(const Ref<ui::UIViewController>& screen, bool disableBackButton) {
  const auto model = std::make_shared<LoginMainSubViewModel>();
  // Gives the screen its way back to this object.
  model->Main = *this;
  model->DisableBackButton = disableBackButton;
  _displayer->ShowView(screen, model);
}

// It always lies at the bottom: the back button of a form that lay there would lead to nothing.
void LoginMain::ShowLoginStart() {
  // A start screen that is already on the stack is brought back instead of being laid there twice.
  if (_displayer->Stack().GetPersistedView(*_loginStart))
    _displayer->ShowPersistedFromStack(*_loginStart);
  else
    ShowScreen(_loginStart);
}

void LoginMain::ShowLogin() {
  Tracking::TrackFunnel(FirstTimeFunnel, 2, 1);
  if (!_displayer->HasActiveViews()) ShowLoginStart();
  // If the form is already in front, as after a second failed login, it stays as it is.
  if (!_displayer->Stack().IsCurrentView(*_login)) ShowScreen(_login);
}

void LoginMain::ShowCreateAccount() {
  Tracking::TrackFunnel(FirstTimeFunnel, 2, 1);
  ShowScreen(_createAccount);
}

void LoginMain::ShowChooseCountry(bool disableBackButton) { ShowScreen(_chooseCountry, disableBackButton); }

void LoginMain::ShowAccountPicker(const std::vector<SessionUser>& accounts, const Action<>& onDismissed) {
  // The copy is shared by the model and the tap action. It outlives the caller's reference, so the
  // same accounts can be shown again after a refusal.
  const auto list = std::make_shared<std::vector<SessionUser>>(accounts);
  const auto model = std::make_shared<DeviceLoginUsersData>(
      Action<const SessionUser&>(this, [=, this](const SessionUser& user) { TryLoginUser(user, list, onDismissed); }),
      list);
  if (auto* picker = dynamic_cast<AccountPickerPopup*>(_popupDisplayer->ShowPopup(_accountPicker, model)))
    picker->OnDismissed.Add(onDismissed);
}

// Logs in an account whose language is enabled. For any other the picker closes, a message
// explains, and the picker comes back with the same accounts and the same dismissal action.
void LoginMain::TryLoginUser(const SessionUser& account, const AccountList& accounts, const Action<>& onDismissed) {
  if (VXLanguageHelper::IsLocaleEnabled(account.locale.value_or(""))) {
    Tracking::TrackFunnel(FirstTimeFunnel, 2, 2);
    return LoginUser(account);
  }
  const auto sorry = std::make_shared<GenericPopupData>()->SetForced(Terms::soft_launch_disabled_header(),
                                                                     Terms::soft_lanuch_disabled_body());
  const Action<> goBack(this, [=, this] { ShowAccountPicker(*accounts, onDismissed); });
  // The message is given to the blur as a callback instead of being shown here, and closing it
  // reopens the picker.
  _popupDisplayer->GetBlur()->AnimateOut({this, [=, this] { ShowMessage(sorry, goBack); }});
  _popupDisplayer->PopAll();
}

void LoginMain::LoginUser(const SessionUser& account) {
  const int64_t userId = account.userId;  // the account may belong to the popup
  // Whoever has chosen a flag plays there: to follow a friend's link, and to come back from it.
  const std::string current = VXLanguageHelper::GetCurrentLocale();
  // If the game started in en_US and still runs in it, an account with de_DE logs in with de_DE.
  // If the player has switched to fr_FR since, fr_FR wins.
  const std::string locale = current == _unchosenLocale ? account.locale.value_or("") : current;
  _popupHelper->PopAll();
  _wait->Begin();
  _userMethods->Login(userId, locale);
}

void LoginMain::ContinueAsGuest() {
  const std::string locale = VXLanguageHelper::GetCurrentLocale();
  const auto& known = _userMethods->DeviceUsers();
  // A guest made here earlier is used again, but only in the same language: one with de_DE doesn't
  // serve a player in en_US, who gets a new account. A guest without a locale matches none.
  const auto guest = std::find_if(known.begin(), known.end(), [&](const SessionUser& user) {
    return user.username.value_or("").starts_with("guest#") && user.locale == locale;
  });
  if (guest != known.end())
    LoginUser(*guest);
  else
    _userMethods->RequestAutoRegister(true);
}

// What the account module tells.

void LoginMain::OnRegistrationRequired() {
  if (NewPlayerFlow::IsNewPlayerWithAutoLogin()) {
    // Comes first, because ContinueAsGuest picks or registers the guest by the current locale.
    VXLanguageHelper::SetDefaultLocale();
    ContinueAsGuest();
    return Tracking::TrackStartupTime("LoginScreen", "Skipped");
  }
  _wait->End();
  const Action<> showStart(this, &LoginMain::ShowLoginStart);
  // After an unasked logout the message comes first and its closing opens a screen: the login form
  // if the session ended elsewhere, the start screen if the account was deleted. Otherwise the
  // start screen comes at once.
  if (!TellOfUnaskedLogout({this, &LoginMain::ShowLogin}, showStart)) showStart();
  // A user who isn't logged out but has no locale yet must choose a country, on top of what was
  // just shown.
  if (!_userMethods->IsLoggedOut() && _userMethods->UserData().GetLocale().empty()) ShowChooseCountry(true);
  Tracking::TrackStartupTime("LoginScreen", "Ready");
}

void LoginMain::OnShowAccountPicker(const std::vector<SessionUser>& accounts) {
  Tracking::TrackFunnelBegin(FirstTimeFunnel, 6, 1, false);
  _wait->End();
  // Captures a copy of the accounts, since a message or the flag screen may come first and the
  // reference may be gone by then.
  const Action<> showPicker(this, [=, this] { ShowAccountPicker(accounts, {this, &LoginMain::ShowLoginStart}); });
  // Both kinds of logout message lead to this same step, and so does having no message.
  const Action<> goOn(this, [=, this] {
    if (shell::DeepLinkingService::HasLeftForLink())
      StartRoutine(AskForFlag(showPicker));
    else
      showPicker();
  });
  if (!TellOfUnaskedLogout(goOn, goOn)) goOn();
  Tracking::TrackStartupTime("LoginScreen", "Ready");
}

// That of the friend whose link the player has left for.
Routine LoginMain::AskForFlag(Action<> onClosed) {
  // Laid below the country screen on purpose: when the start screen is in front again, the player
  // has finished there, and that ends the wait below.
  ShowLoginStart();
  ShowChooseCountry(false);
  while (!_displayer->Stack().IsCurrentView(*_loginStart)) co_await NextFrame();
  onClosed();
}

// False when there was none.
bool LoginMain::TellOfUnaskedLogout(const Action<>& ended, const Action<>& deleted) {
  using enum account::UnaskedLogout;
  // Each kind runs its own callback once its message closes. The caller goes on by itself only
  // when the result is false; otherwise the next step would happen twice.
  const account::UnaskedLogout logout = account::TakeUnaskedLogout();
  if (logout == EndedElsewhere) Inform(services::Localisation::Text("login_ended_elsewhere"), ended);
  if (logout == AccountDeleted) Inform(services::Localisation::Text("account_deleted"), deleted);
  return logout != None;
}

void LoginMain::OnLoginStarted() { _wait->Begin(); }

void LoginMain::OnLoginError(const std::exception& failure) {
  _wait->End();
  const LoginProblem problem = ProblemOfLogin(failure);
  // The next step is copied into the callback, as the problem itself is gone when the message
  // closes.
  Inform(problem.body, {this, [this, next = problem.next] {
                          using enum LoginProblem::Next;
                          if (next == LoginForm) return ShowLogin();
                          // Any other next step leaves the present screen in place, unless there
                          // is none to return to.
                          if (next == StartScreen || !_displayer->HasActiveViews()) ShowLoginStart();
                        }});
}

void LoginMain::OnCreateUserFailed(const std::exception& failure) {
  _wait->End();
  Inform(ProblemOfRegistration(failure), {this, &LoginMain::ShowCreateAccount});
}

void LoginMain::ShowMessage(const std::shared_ptr<GenericPopupData>& message, const Action<>& closed) {
  // Without a popup, closed isn't run.
  if (auto* popup = _popupHelper->Show(message)) popup->OnHidden.Add(closed);  // also after the back key
}

void LoginMain::Inform(const std::string& message, const Action<>& closed) {
  ShowMessage(std::make_shared<GenericPopupData>()->SetInformation(Terms::ERROR_OOPS_TITLE(), message), closed);
}

void LoginMain::OnViewShown(ui::UIViewController* view) {
  platform::ScreenReader::Get().Enter(view->Object());
  Tracking::TrackGuiShown(view->GetTag(), view->GetTrackingValue());
}

void LoginMain::OnLoginCompleted(const backend::LoginResult&) {
  // From now on the present locale counts as unchosen, so a later login follows its account's
  // locale unless the player picks another flag.
  _unchosenLocale = VXLanguageHelper::GetCurrentLocale();
  Tracking::TrackFunnelBegin(FirstTimeFunnel, 5, 1, false);
  _wait->Begin();
  _displayer->PopAll();
  _popupHelper->PopAll();
  Tracking::TrackFunnel(FirstTimeFunnel, 3, 0);
  // With settings at hand, the acceptance stored on this device decides. Without them they are
  // fetched first, and their own property of the same key decides, false if it is missing.
  if (Common().SettingsData().IsSet()) return ContinueWithTerms(HaveTermsBeenAccepted());
  Common()
      .RequestGetSettings()
      .Then(this,
            [this](const connector::Settings&) {
              ContinueWithTerms(Common().SettingsData().GetClientProperty(HasAcceptedTermsSettingsKey, false));
            })
      .Catch(this, [this](const std::exception& error) {
        // A failed request must not leave the player waiting: the screens were removed above, so
        // the start screen is shown again.
        _wait->End();
        ShowLoginStart();
        Log::Error("The settings didn't come after the login: {}", error.what());
      });
}

// The documents of a player on a new device come from the server, and without them there is no game.
void LoginMain::OnStateReadFailed() {
  // With a state already stored, a failed read does no harm here, as LoadNextScene waits only for
  // a state to be set.
  if (!_persistedUserState->IsSet()) _wait->TellOfRefusal();
}

// The terms, and the game.

void LoginMain::ContinueWithTerms(bool haveBeenAccepted) {
  if (haveBeenAccepted)
    StartRoutine(LoadNextScene());
  else
    RequestTerms();
}

void LoginMain::RequestTerms() {
  const auto language = VXLanguageHelper::GetCurrentLanguage();
  Tracking::TrackGuiShown("TermsOfService", std::string(NameOf(language)));
  Tracking::TrackFunnel(FirstTimeFunnel, 3, 1);
  // Tracks what is touched in the terms until OnTermsAccepted takes the listener off.
  account::Neighbour<account::PrivacyCentre>().OnInteraction.Add({this, &LoginMain::OnTermsInteraction});
  if (platform::ScreenReader::Get().IsActive()) {
    _wait->End();
    const auto model = std::make_shared<ui::AccessibilityTermsOfServicePopupModel>();
    model->AcceptedCallback = {this, [this] {
                                 // This popup is the game's own, so the acceptance is stored here
                                 // and also handed to the terms service if there is one.
                                 Preferences::SetInt(HasAcceptedTermsSettingsKey, 1);
                                 if (auto* terms = services::Seam<account::TermsOfService>::Get()) terms->Accept();
                                 OnTermsAccepted();
                               }};
    _popupDisplayer->ShowPopup(_accessibilityTermsOfServicePopup, model);
  } else if (auto* terms = services::Seam<account::TermsOfService>::Get()) {
    _wait->End();
    terms->Open(services::ToZephCenterLanguage(language), {this, [this](bool) { OnTermsAccepted(); }});
  }
}

void LoginMain::OnTermsInteraction(const std::string& element) {
  Tracking::TrackGuiInteraction("TermsOfService", {}, element);
}

void LoginMain::OnTermsAccepted() {
  // Left in place, it would be added a second time when terms are next requested, and each touch
  // would be tracked twice.
  account::Neighbour<account::PrivacyCentre>().OnInteraction.Remove({this, &LoginMain::OnTermsInteraction});
  // Only a note for LoadNextScene: the grace period is written into the user state, which may not
  // be there yet.
  _isNew = true;
  _wait->Begin(ui::LoadingTextPosition::None);
  Tracking::TrackGuiInteraction("TermsOfService", {}, "Accept");
  Tracking::TrackFunnel(FirstTimeFunnel, 3, 2);
  NewPlayerFlow::Finish();
  StartRoutine(LoadNextScene());
}

// Loads the next scene in the background and lets it take over after a chain of waits: the delay,
// the user state, the login, and the settings if consent is to be asked. Each wait looks again
// once a frame and has no time limit of its own.
Routine LoginMain::LoadNextScene() {
  // First in line, so that the logout after a refused login has the last word.
  const auto load = Scenes::Load(_nextSceneName);
  // Set before the first wait, so that the scene can't appear on its own when loaded.
  load->mayActivate = false;
  co_await Seconds{_loadNextSceneDelay};
  while (!_persistedUserState->IsSet()) co_await NextFrame();
  // Reading the flag also clears it, so the grace period is given once for each acceptance. The
  // state it is written to is set by now.
  if (std::exchange(_isNew, false)) GiveAdsGracePeriod();
  // Asked once, so that the wait for the settings and the consent step below follow the same
  // answer.
  const bool asksForConsent = !platform::ScreenReader::Get().IsEnabled();
  const backend::Vantor& hub = *backend::Vantor::Instance();
  // A player who is already logged in skips this block, and the waiting view isn't begun anew.
  if (!hub.IsLoggedIn()) {
    while (!hub.IsLoggedIn()) co_await NextFrame();
    _wait->Begin();  // the server answers, so nobody has waited in vain yet
  }
  while (asksForConsent && !Common().SettingsAge()) co_await NextFrame();
  // No sooner: what has been waited for never comes from a server that wants a newer game.
  if (!ForceUpdateController::Instance()->Pause()) co_return;
  if (asksForConsent && ads::AdsConfig::GetConfig().CmpEnabled) account::Neighbour<account::PrivacyCentre>().StartCmp();
  // Last of all: if Pause refused, the routine has ended above and the scene stays inactive.
  load->mayActivate = true;
  Tracking::TrackStartupTime("HomeScreen", "Loaded");
}

void LoginMain::GiveAdsGracePeriod() const {
  const auto config = ads::AdsConfig::GetConfig();
  // Zero or fewer hours turn off the ease-in as well, whatever its number of skips.
  if (config.NewUserGraceTimeHours <= 0) return;
  // With 24 hours and 3 skips, the first limitation gets 24 hours and 0 skips, and the one below
  // 48 hours and 3 skips.
  ads::AdsUserState::AddLimitation(*_persistedUserState, config.NewUserGraceTimeHours, 0, true);
  if (config.NewUserEaseInSkips > 0)
    ads::AdsUserState::AddLimitation(*_persistedUserState, 2 * config.NewUserGraceTimeHours, config.NewUserEaseInSkips,
                                     true);
}

// The back key.

void LoginMain::Update() {
  const auto* centre = services::Seam<ui::ConsentCentre>::Get();
  // While the consent centre is open the key is left to it. The centre may be missing, so the
  // pointer is tested first.
  if (Input::WentDown(Key::Escape) && !(centre && centre->IsOpen())) NavigateBack();
}

// Works from the top down: an open popup first, then a screen with another below it, and at the
// last screen the question whether to quit. While loading or while popups change, the key does
// nothing.
void LoginMain::NavigateBack() {
  // It isn't meant for a form that lies below.
  if (LoadingIndicatorFullscreen::IsVisible() || _popupDisplayer->IsChanging()) return;
  if (_popupDisplayer->HasActiveViews()) {
    // The picker raises this itself only in its own Dismiss. For the back key it is raised here,
    // which brings up the start screen that follows a dismissal.
    if (auto* picker = dynamic_cast<AccountPickerPopup*>(_popupDisplayer->GetCurrentView())) picker->OnDismissed();
    return _popupDisplayer->OnAndroidBackPressed();
  }
  // With two screens the key goes back to the lower one; with one or none it asks to quit.
  if (_displayer->Stack().Count() > 1) return _displayer->OnAndroidBackPressed();
  AskToQuit();
}

void LoginMain::AskToQuit() {
  // Accept alone quits; any other result leaves the player where they were.
  const GenericPopupData::Told answer(this, [](PopupResult result) {
    if (result == PopupResult::Accept) Screen::Quit();
  });
  _popupHelper->Show(
      std::make_shared<GenericPopupData>()->SetChoiceOptional(Terms::GENERAL_EXIT(), Terms::GENERAL_QUIT_MESSAGE(), {},
                                                              answer, Terms::GENERAL_EXIT(), Terms::GENERAL_CANCEL()));
}

const Register<LoginMain> registered;

}  // namespace vexmo::login
