#include "shell/startup/HomeArrival.h"

#include "account/state/PersistedState.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/daily/DailyRewardManager.h"
#include "economy/daily/DailyRewardPopup.h"
#include "events/framework/GameEventService.h"
#include "multiplayer/game/RefreshService.h"
#include "platform/ScreenReader.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "shell/greeting/FTUEChatOverlay.h"
#include "shell/home/HomeViewScroller.h"
#include "shell/inbox/ForcedInboxDisplayer.h"
#include "shell/push/PermissionsMethods.h"
#include "shell/rating/RateusPopupHelper.h"
#include "shell/startup/StartupPopupManager.h"
#include "tracking/Tracking.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/system/VexmoUISystem.h"

namespace vexmo::shell {

namespace {

using economy::DailyRewardManager;
using multiplayer::RefreshService;
using ui::UISystem;

bool IsReaderOn() { return platform::ScreenReader::Get().IsEnabled(); }

void TryShowRateusPopup() {
  const auto result = RefreshService::Instance().GetCurrentRefreshResult();
  RateusPopupHelper::TryShowRateUsPopup(RateusGameMode::Classic,
                                        result ? result->Rooms : std::vector<multiplayer::RoomPtr>());
}

}  // namespace

// ---- popups

void HomeArrival::StartPopupFlow() {
  StopRoutines();
  if (IsEnabled() && Object().IsActiveInHierarchy()) StartRoutine(Arrive());  // not under a duel that opened meanwhile
}

// The player looks at the page, or at one of its popups.
bool HomeArrival::IsInSight() const { return _page->IsInFront() && !ui::LoadingIndicatorFullscreen::IsVisible(); }

Routine HomeArrival::Arrive() {
  Until isInSight([this] { return IsInSight(); });
  co_await isInSight;
  if (IsGreetingDue()) co_return ShowFTUEChatOverlay();  // it has the page to itself
  Until hasDuels([this] {
    const RefreshService& rooms = RefreshService::Instance();
    return IsInSight() && !rooms.IsRefreshing() && rooms.LastRefreshResult() != DateTime();
  });
  co_await hasDuels;
  TryShowForcedMessagePopup();
  if (_page->IsInFront())
    PermissionsMethods::Instance()->TryAskForTrackingPermission(TrackingPermissionContext::HomeView,
                                                                {this, &HomeArrival::OnTrackingPermissionAsked});
}

void HomeArrival::BringDuelsIntoSight() {
  if (!IsEnabled()) return;
  _list->BringDuelsIntoSight();
  _isPlacing = true;
}

// The rooms may come while the page is still covered. Later nothing moves under the player's eyes.
void HomeArrival::OnListRebuilt() {
  if (_isPlacing) _list->BringDuelsIntoSight();
}

void HomeArrival::LateUpdate() {
  if (_isPlacing && IsInSight()) _isPlacing = false;
}

void HomeArrival::TryShowForcedMessagePopup() {
  if (_page->IsInFront())
    _forcedInboxDisplayer->TryShowForcedPopup({this, [this](int) { TryShowForcedMessagePopup(); }});
}

// Whoever comes back sees first who waits for them.
bool HomeArrival::IsAwaited() const {
  const ClassicGames& duels = _list->Games();
  return !duels.MyTurn.empty() || !duels.ReceivedInvites.empty();
}

void HomeArrival::OnTrackingPermissionAsked(bool wasAsked) {
  if (wasAsked) return;
  // All but the day's reward then comes with the next visit of the page.
  if (std::exchange(_isFirstVisit, false) && IsAwaited()) return TryShowDailyRewardPopup();
  // It comes a moment later, and only if none of the others has.
  PermissionsMethods::Instance()->TryAskForPushPermission(PushPermissionContext::HomeView, 0.25);
  if (!IsReaderOn() && _page->IsInFront()) TryShowRateusPopup();
  TryShowDailyRewardPopup();
  TryShowStartupPopup();
}

void HomeArrival::TryShowStartupPopup() {
  if (!_page->IsInFront()) return;
  _hasTriedStartupPopups = true;
  _startupPopupManager->TryInit();
}

void HomeArrival::Start() {
  _list->OnContentUpdated.Add({this, &HomeArrival::OnListRebuilt});
  BringDuelsIntoSight();
  services::Broadcaster::Subscribe<economy::StoreLoadedMessage>().Do(
      {this, [this](const auto&) {
         _page->WhenInFront({this, &HomeArrival::OnSettingsLoaded});
       }});
}

// With their news and the shop's layout, they may come after the player has arrived, and again on the next day.
void HomeArrival::OnSettingsLoaded() {
  if (_hasTriedStartupPopups && !IsAwaited()) TryShowStartupPopup();
}

void HomeArrival::TryShowDailyRewardPopup() {
  if (IsReaderOn() || !_page->IsInFront() || !DailyRewardManager::Instance()->CanClaimAtHome()) return;
  const auto model = std::make_shared<economy::DailyRewardPopupModel>();
  model->ExternalClaim = true;
  model->OnClosed = {this, &HomeArrival::OnDailyRewardClosed};
  UISystem::Instance()->ShowPopup<economy::DailyRewardPopup>(model, false);
}

void HomeArrival::OnDailyRewardClosed(bool wasTaken) {
  if (!wasTaken || !DailyRewardManager::Instance()->CanClaimAtHome()) return;  // another device was sooner
  auto& system = dynamic_cast<ui::VexmoUISystem&>(*UISystem::Instance());
  system.ShowCurrencyAnimationTarget({DailyRewardManager::Instance(), &DailyRewardManager::GiveDailyReward});
}

// ---- the greeting

bool HomeArrival::IsGreetingDue() const {
  return IsEnabled() && !IsReaderOn() && !_userState->UserDataState().wasOnboarded &&
         !events::GameEventService::Instance().IsAutoJoinScheduled();
}

void HomeArrival::ShowFTUEChatOverlay() {
  tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 4, 1);
  auto* const overlay =
      dynamic_cast<FTUEChatOverlay*>(UISystem::Instance()->ShowCustomNotification(_ftueOverlayTemplate, nullptr));
  overlay->Init({this, &HomeArrival::OnFTUECompleted});
}

void HomeArrival::OnFTUECompleted(float) {
  _userState->UserDataState().wasOnboarded = true;
  _userState->Save(true);
  tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 4, 2);
  services::Broadcaster::Publish(services::UserCompletedWelcomeFTUE());
  PermissionsMethods::Instance()->TryAskForPushPermission(PushPermissionContext::HomeView, 1);
}

const Register<HomeArrival> registered;

}  // namespace vexmo::shell
