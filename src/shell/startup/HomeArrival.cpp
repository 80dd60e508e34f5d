#include "shell/startup/HomeArrival.h"

#include "account/state/PersistedState.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/daily/DailyRewardManager.h"
#include "economy/daily/DailyRewardPopup.h"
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
#include "ui/pages/UIPageDisplayer.h"
#include "ui/system/VexmoUISystem.h"

namespace vexmo::shell {

namespace {

using economy::DailyRewardManager;
using ui::UISystem;

bool IsPopupOpen() { return UISystem::Instance()->GetPopupDisplayer()->HasActiveViews(); }
bool IsReaderOn() { return platform::ScreenReader::Get().IsEnabled(); }

void TryShowRateusPopup() {
  const auto result = multiplayer::RefreshService::Instance().GetCurrentRefreshResult();
  RateusPopupHelper::TryShowRateUsPopup(RateusGameMode::Classic,
                                        result ? result->Rooms : std::vector<multiplayer::RoomPtr>());
}

const RegisterComponent<HomeArrival> registered("HomeArrival");

}  // namespace

bool HomeArrival::IsHomeInFront() const { return UISystem::Instance()->GetCurrentView() == _page; }

// ---- popups

// A popup would keep a picture of the duel's empty stage as its ground.
void HomeArrival::WaitForLeavingDuel() {
  constexpr double hideSeconds = 0.4;
  _pause = DelayedCall::After(hideSeconds, {this, [] {}});
  _areDuelsDue = true;
}

void HomeArrival::Update() {
  if (_pause.IsPending() || ui::LoadingIndicatorFullscreen::IsVisible()) return;
  if (std::exchange(_isGreetingDue, false)) ShowFTUEChatOverlay();
  if (std::exchange(_areDuelsDue, false) && !_ftueOverlay) _list->BringDuelsIntoSight();
  if (std::exchange(_isRetryDue, false) && !_isFlowDue) TryShowStartupPopup();
  if (!std::exchange(_isFlowDue, false) || _ftueOverlay) return;  // the greeting has the page to itself
  TryShowForcedMessagePopup();
  if (IsHomeInFront())
    PermissionsMethods::Instance()->TryAskForTrackingPermission(TrackingPermissionContext::HomeView,
                                                                {this, &HomeArrival::OnTrackingPermissionAsked});
}

void HomeArrival::TryShowForcedMessagePopup() {
  if (IsHomeInFront() && !IsPopupOpen())
    _forcedInboxDisplayer->TryShowForcedPopup({this, [this](int) { TryShowForcedMessagePopup(); }});
}

void HomeArrival::OnTrackingPermissionAsked(bool wasAsked) {
  if (wasAsked) return;
  // It comes a moment later, and only if none of the others has.
  if (!IsPopupOpen()) PermissionsMethods::Instance()->TryAskForPushPermission(PushPermissionContext::HomeView, 0.25);
  if (!IsReaderOn() && !IsPopupOpen()) TryShowRateusPopup();
  if (!IsReaderOn() && !IsPopupOpen()) TryShowDailyRewardPopup();
  TryShowStartupPopup();
}

void HomeArrival::TryShowStartupPopup() {
  if (!IsHomeInFront() || IsPopupOpen()) return;
  _hasTriedStartupPopups = true;
  _startupPopupManager->TryInit();
}

// The settings, with their news and the shop's layout, may come after the player has arrived.
void HomeArrival::Start() {
  services::Broadcaster::Subscribe<economy::StoreLoadedMessage>().Do(
      {this, [this](const auto&) { _isRetryDue = _hasTriedStartupPopups; }});
}

void HomeArrival::TryShowDailyRewardPopup() {
  if (!DailyRewardManager::Instance()->CanClaimAtHome()) return;
  const auto model = std::make_shared<economy::DailyRewardPopupModel>();
  model->ExternalClaim = true;
  model->OnClosed = {this, &HomeArrival::OnDailyRewardClosed};
  UISystem::Instance()->ShowPopup<economy::DailyRewardPopup>(model, false);
}

void HomeArrival::OnDailyRewardClosed(bool wasTaken) {
  if (!wasTaken) return;
  auto& system = dynamic_cast<ui::VexmoUISystem&>(*UISystem::Instance());
  system.ShowCurrencyAnimationTarget({DailyRewardManager::Instance(), &DailyRewardManager::GiveDailyReward});
}

// ---- the greeting

void HomeArrival::ShowFTUEChatOverlay() {
  if (_ftueOverlay || IsReaderOn()) return;
  DisableSwipes(true);
  tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 4, 1);
  _ftueOverlay =
      dynamic_cast<FTUEChatOverlay*>(UISystem::Instance()->ShowCustomNotification(_ftueOverlayTemplate, nullptr));
  _ftueOverlay->Init({this, &HomeArrival::OnFTUECompleted});
}

void HomeArrival::OnFTUECompleted(float) {
  DisableSwipes(false);
  _userState->UserDataState().wasOnboarded = true;
  _userState->Save(true);
  tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 4, 2);
  services::Broadcaster::Publish(services::UserCompletedWelcomeFTUE());
  PermissionsMethods::Instance()->TryAskForPushPermission(PushPermissionContext::HomeView, 1);
}

void HomeArrival::DisableSwipes(bool isDisabled) {
  if (auto* pages = dynamic_cast<ui::UIPageDisplayer*>(_page->ParentDisplayer())) pages->SwipeDisabled = isDisabled;
}

}  // namespace vexmo::shell
