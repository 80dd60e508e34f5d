/*
 * Runs the home page and keeps its list, loaders and screen reader in step with page, app, popup
 * and refresh events. Handlers that change the content only set a flag through UpdateUi; Update
 * later builds one new model from RefreshService and hands it to the scroller. Awake subscribes,
 * Start takes charge of a loader left by the login, and WillShow and Shown do the work of a visit,
 * whose popup flow Hiding cancels.
 */
#include "shell/home/HomeViewController.h"

#include "account/VexmoUserData.h"
#include "account/state/PersistedState.h"
#include "ads/crosspromo/CrosspromoHelper.h"
#include "backend/HubModules.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/view/OnGameViewChanged.h"
#include "economy/levels/UnlockManager.h"
#include "events/framework/GameEventService.h"
#include "platform/ScreenReader.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "services/bus/Broadcaster.h"
#include "services/device/ApplicationPauseListener.h"
#include "services/texts/Localisation.h"
#include "shell/home/HomeViewUnreadDataHandle.h"
#include "shell/push/PushOptInTracking.h"
#include "shell/startup/HomeArrival.h"
#include "social/network/FacebookIntegration.h"
#include "tracking/Tracking.h"
#include "ui/notifications/INotificationView.h"
#include "ui/pages/UIPageDisplayer.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

using multiplayer::RefreshService;
using platform::ScreenReader;
using quizzes::VexmoSpecialQuizzesMethods;
using services::Broadcaster;
using social::FacebookIntegration;
using tracking::Tracking;
using ui::LoadingIndicatorFullscreen;
using ui::UISystem;

constexpr double PushReportDelay = 6, LongestLoader = 5;

struct Readiness {
  bool started = false;  // outlives the page: a second login is no start-up
};

void RequestQuizzes() {
  auto* quizzes = backend::FindModule<VexmoSpecialQuizzesMethods>();
  if (!quizzes) return;
  const auto logged = [](const std::exception&) {};  // by the module; the next showing asks again
  quizzes->RequestAvailableQuizzes().Catch(logged);
  // Quizzes already in the cache aren't requested again, which keeps the repeated calls from
  // Start, Shown and OnResumeApp cheap.
  const auto requestUnlockable = [&](const std::string& quizId) {
    if (!quizzes->HasQuizInCache(quizId)) quizzes->RequestUnlockableQuiz(quizId).Catch(logged);
  };
  for (const auto& unlocked : economy::UnlockManager::GetUnlockedQuizzes())
    if (unlocked.quizId) requestUnlockable(*unlocked.quizId);
  if (const auto upcoming = economy::UnlockManager::GetUpcomingQuiz()) requestUnlockable(upcoming->name);
}

}  // namespace

void HomeViewController::Awake() {
  using H = HomeViewController;
  OnWillShow.Add({this, &H::WillShow});
  OnRefresh.Add({this, &H::UpdateUi});
  OnShown.Add({this, &H::Shown});
  OnWillHide.Add({this, &H::Hiding});
  OnHidden.Add({this, &H::Hiding});
  services::ApplicationPauseListener::OnPauseEvent().Add({this, &H::OnPauseApp});
  services::ApplicationPauseListener::OnResumeEvent().Add({this, &H::OnResumeApp});
  UISystem::Instance()->OnPopupLayerClosed.Add({this, &H::OnPopupLayerClosed});

  Broadcaster::Subscribe<multiplayer::RefreshRoomsStarted>().Do({this, [this](const auto&) { UpdateUi(); }});
  Broadcaster::Subscribe<multiplayer::RefreshRoomsFailed>().Do({this, [this](const auto&) { OnRefreshEnded(); }});
  Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do({this, [this](const auto&) { OnDidStart(); }});
  Broadcaster::Subscribe<duel::OnGameViewChanged>().Do(
      {this, [this](const auto& change) { OnGameViewChanged(change.Activated); }});
}

void HomeViewController::Start() {
  BaseScrollerViewController::Start();
  _loginLoader = true;
  if (LoadingIndicatorFullscreen::IsVisible()) _loader.emplace();
  // The flag is set before the first Update, which therefore builds a model without asking the
  // scroller for an earlier one.
  UpdateUi();
  StartRoutine(CompleteGameStart(), Until::Destroyed);
  // If Update has lifted the cover sooner, _loginLoader is already false and a loader put up since
  // then stays.
  CallAfter(LongestLoader, [this] {  // without an answer the page can be used all the same
    if (std::exchange(_loginLoader, false)) _loader.reset();
  });
  DelayedCall::Every(2, 1, {this, &HomeViewController::TryHideLoader});
  ads::CrosspromoHelper::Init();
  if (auto* pages = dynamic_cast<ui::UIPageDisplayer*>(ParentDisplayer()))
    pages->OnPageChangedVC.Add({this, &HomeViewController::OnPageChanged});
  RequestQuizzes();
}

// From then on links may open something, so the host's greeting comes first.
Routine HomeViewController::CompleteGameStart() {
  co_await Seconds{0.5};
  // Without a greeting the start is complete after half a second. With one, it also has to wait
  // until the page is in front again.
  if (_arrival->IsGreetingDue()) {
    Until isGreeted([this] { return !_arrival->IsGreetingDue() && IsInFront(); });
    co_await isGreeted;
  }
  Broadcaster::Publish(multiplayer::GameStartCompleted());
}

void HomeViewController::OnDisable() {
  if (UISystem* system = UISystem::Instance(); system && system->GetNotificationDisplayer())
    system->RemovePermanentNotification();
}

std::unique_ptr<ui::IUnreadDataHandle> HomeViewController::GetUnreadHandle() {
  if (ScreenReader::Get().IsEnabled()) return UIViewController::GetUnreadHandle();
  return std::make_unique<HomeViewUnreadDataHandle>();
}

// ---- coming and going

void HomeViewController::WillShow() {
  Tracking::TrackStartupTime("HomeScreen", "Started");
  // A scheduled auto-join skips the welcome, but the rooms are refreshed either way.
  if (!events::GameEventService::Instance().IsAutoJoinScheduled()) Welcome();
  RefreshService::Instance().Refresh(false);
}

void HomeViewController::Welcome() {
  Tracking::TrackFunnel(tracking::FirstTimeFunnel, 4, 0);
  // Only an onboarded player is reconnected. A link found on somebody who isn't onboarded is cut.
  if (IsOnboarded())
    DelayedCall::After(1, {this, &HomeViewController::ReconnectToSocialNetwork});
  else if (HasSocialLink())
    FacebookIntegration::Disconnect();
}

void HomeViewController::Shown() {
  // While a loader covers the page it isn't ready yet; the end of a refresh, completed or failed,
  // then reports it.
  if (!LoadingIndicatorFullscreen::IsVisible()) OnDidStart();
  _arrival->StartPopupFlow();
  RequestQuizzes();
  ShowAccessibilityNotification(ScreenReader::Get().IsEnabled());
}

void HomeViewController::Hiding() { _arrival->CancelPopupFlow(); }

void HomeViewController::OnDidStart() {
  // Shown and both refresh results lead here. The exchange lets the first of them through and
  // turns the rest away, so the ready time is tracked once per process.
  if (std::exchange(ProcessWide<Readiness>().started, true)) return;
  Tracking::TrackStartupTime("HomeScreen", "Ready");
  PushOptInTracking::InvokeUpdateIn(PushReportDelay);
}

void HomeViewController::OnRefreshEnded() {
  OnDidStart();
  UpdateUi();
}

void HomeViewController::OnResumeApp() {
  UpdateUi();
  RequestQuizzes();
  PushOptInTracking::InvokeUpdateIn(PushReportDelay);
}

void HomeViewController::OnPageChanged(ui::UIViewController* page) {
  // The displayer reports every page change, and only arriving here resets the list.
  if (page != this) return;
  _scroller->Scroller().SetScrollPosition(0);
  _arrival->BringDuelsIntoSight();
}

// The way home from a screen counts as such a tap too, but then the list keeps its place.
void HomeViewController::NavBarTappedWhenActive() {
  if (IsInFront()) _scroller->ScrollToTop();
}

void HomeViewController::OnGameViewChanged(bool isInGame) {
  Object().SetActive(!isInGame);
  if (!isInGame) _arrival->BringDuelsIntoSight();
}

void HomeViewController::OnPopupLayerClosed() {
  RefreshService::Instance().Refresh(false);
  UpdateUi();  // gives the new-game button back
}

// ---- rebuilding

void HomeViewController::Update() {
  const bool isRefreshing = IsRefreshing();
  // The login's cover is lifted even when another view is in front. Other changes wait: the early
  // return leaves _isUpdatePending set, so they are shown once this page is the current view.
  const bool liftsLoginLoader = _loginLoader && !isRefreshing;
  const bool hasChanged = _isUpdatePending || _showingLoader != isRefreshing;
  if (!liftsLoginLoader && !(hasChanged && UISystem::Instance()->GetCurrentView() == this)) return;

  TrySetLoadingIndicatorFullscreenActive(isRefreshing);
  // A refresh without the full-screen loader comes here every frame, with nothing new to show.
  if (!std::exchange(_isUpdatePending, false) && _scroller->GetModel()->IsRefreshing == isRefreshing) return;

  const auto model = std::make_shared<HomeViewModel>();
  model->CurrentResult = RefreshService::Instance().GetCurrentRefreshResult();
  model->IsRefreshing = isRefreshing;
  _scroller->Init(model);
}

bool HomeViewController::IsRefreshing() const {
  // Where there is a framework, its answer alone counts. Otherwise a service that has never had a
  // result counts as refreshing, so the page starts out as loading.
  if (const auto* framework = duel::MultiplayerFrameworkProvider::Instance().GetService())
    return framework->RequestPending();
  const RefreshService& refresh = RefreshService::Instance();
  return refresh.IsRefreshing() || refresh.LastRefreshResult() == DateTime();
}

bool HomeViewController::IsOnboarded() const { return _userState->UserDataState().wasOnboarded; }

// Called by Update, possibly in every frame of a refresh, so both directions must bear repetition:
// _showingLoader stops a second overlay and a second announcement, and EndSilence returns when
// nothing is pending.
void HomeViewController::TrySetLoadingIndicatorFullscreenActive(bool isActive) {
  if (!isActive) {
    _loader.reset();
    _showingLoader = _loginLoader = false;
    return EndSilence();
  }
  // With a cooldown of 5 minutes, a result 3 minutes old leaves the list uncovered and one 6
  // minutes old brings the loader. Before the first result the age is huge, so it is wanted then
  // too. An active screen reader wants it at any age.
  const TimeSpan age = Clock::UtcNow() - RefreshService::Instance().LastRefreshResult();
  const bool isWanted = age.TotalMinutes() > _fullScreenLoaderCooldownMinutes || ScreenReader::Get().IsActive();
  if (!isWanted || !IsOnboarded() || _showingLoader) return;
  _loader = ui::LoadingOverlay(true, ui::LoadingTextPosition::Bottom);
  _showingLoader = true;
  _arrival->BringDuelsIntoSight();  // a duel that has run out leaves it shorter for a moment
  if (ScreenReader::Get().IsActive()) AnnounceLoading();
}

// Catches a refresh that ended without a full-screen loader: _showingLoader was false all along,
// so Update sees no change although the list still shows itself as loading.
void HomeViewController::TryHideLoader() {
  if (Object().IsActiveInHierarchy() && !IsRefreshing() && _scroller->IsLoading()) UpdateUi();
}

// ---- the screen reader

void HomeViewController::AnnounceLoading() {
  // Paused first, so that the page's own elements don't talk over the loading line.
  ScreenReader::Get().Pause();
  ScreenReader::Get().Speak(services::Localisation::Text("GENERAL_LOADING_NO_FULL_STOPS"));
  Log::Warning("Accessibility Paused");
  _silence = DelayedCall::After(LongestLoader, [] { ScreenReader::Get().Resume(); });  // a lost line may take its time
}

void HomeViewController::EndSilence() {
  // Nothing is pending if no announcement was made or the delayed call has already resumed the
  // reader, which then isn't resumed twice.
  if (!_silence.IsPending()) return;
  _silence.Cancel();
  ScreenReader::Get().Resume();
  Log::Warning("Accessibility Resumed");
}

// Serves both as a call from Shown and as the handler of ModeChanged. It takes itself off first,
// so repeated visits leave one subscription. Once the reader is switched off it stays off the
// event, and the next Shown looks again.
void HomeViewController::ShowAccessibilityNotification(bool show) {
  const Action<bool> follow{this, &HomeViewController::ShowAccessibilityNotification};
  ScreenReader::Get().ModeChanged.Remove(follow);
  if (!show) return UISystem::Instance()->RemovePermanentNotification();

  const auto notice = std::make_shared<ui::NotificationViewModel>();
  notice->text = services::Localisation::Text("accessibility_accidental_overlay");
  notice->permanent = true;
  UISystem::Instance()->ShowNotification(notice);
  ScreenReader::Get().ModeChanged.Add(follow);
}

// ---- the social network

bool HomeViewController::HasSocialLink() const { return !_userData->GetFacebookId().value_or("").empty(); }

void HomeViewController::ReconnectToSocialNetwork() {
  // Checked here because the call comes a second after Welcome, when the link or the login may
  // have changed.
  if (!HasSocialLink() || FacebookIntegration::IsLoggedIn()) return;
  const Action<bool> onLogin{this, [](bool isLoggedIn) {
                               if (isLoggedIn)
                                 FacebookIntegration::Load();
                               else
                                 FacebookIntegration::Disconnect();
                             }};
  // Login waits for the callback of Init. If it fails, onLogin disconnects instead of loading.
  FacebookIntegration::Init({this, [onLogin] { FacebookIntegration::Login(onLogin); }});
}

const Register<HomeViewController> registered;

}  // namespace vexmo::shell
