/*
 * Runs the party page between showing and hiding: the player's look and level, the party list, the
 * welcome and the daily reward. Awake ties the page's events to their handlers, and a refresh
 * reloads both the player and the list. Shown starts either the welcome or the daily reward check,
 * depending on whether the player was onboarded. WillShow subscribes to daily reward updates, and
 * WillHide ends that subscription along with the pending check. The XP bar has two writers, a
 * direct update and an animation, and _xpAnimations keeps the first from disturbing the second.
 */
#include "party/home/PartyHomeViewController.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "economy/daily/DailyRewardManager.h"
#include "economy/daily/DailyRewardPopup.h"
#include "multiplayer/game/RefreshService.h"
#include "party/home/PartyViewUnreadDataHandle.h"
#include "party/medals/BadgesViewController.h"
#include "party/model/VexmoPartyMethods.h"
#include "party/progress/LevelUpRewardController.h"
#include "party/progress/PartyXPDisplay.h"
#include "party/rewards/ClaimRewardController.h"
#include "services/time/CommonHelper.h"
#include "shell/popups/FtueViewController.h"
#include "social/avatar/UserAvatar.h"
#include "social/profile/ProfilePopup.h"
#include "tracking/Tracking.h"
#include "ui/widgets/buttons/InfoButton.h"

namespace vexmo::party {

using account::VexmoUserExtensions;
using economy::DailyRewardManager;
using services::CommonHelper;
using ui::UISystem;

namespace {

void TrackFirstVisit(int subStep) { tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 5, subStep); }
bool IsOnboarded() { return account::PrivateState().UserDataState().wasOnboardedToParty; }
}  // namespace

void PartyHomeViewController::Awake() {
  OnWillShow.Add({this, &PartyHomeViewController::WillShow});
  OnShown.Add({this, &PartyHomeViewController::Shown});
  OnWillHide.Add({this, &PartyHomeViewController::WillHide});
  OnRefresh.Add({this, &PartyHomeViewController::ShowPlayer});
  OnRefresh.Add({this, &PartyHomeViewController::ReloadEvents});
  _claimRewardController->OnXpGained.Add({this, &PartyHomeViewController::OnXpGained});
}

std::unique_ptr<ui::IUnreadDataHandle> PartyHomeViewController::GetUnreadHandle() {
  return std::make_unique<PartyViewUnreadDataHandle>();
}

void PartyHomeViewController::WillShow() {
  multiplayer::RefreshService::Instance().Refresh(false);
  if (auto* dailyReward = DailyRewardManager::Instance()) {
    // Removed before it is added, so that two showings without a hide between them leave a single
    // subscription.
    dailyReward->OnUpdated.Remove({this, &PartyHomeViewController::TryShowDailyRewardPopup});
    dailyReward->OnUpdated.Add({this, &PartyHomeViewController::TryShowDailyRewardPopup});
  }
}

void PartyHomeViewController::ShowPlayer() {
  _avatar->SetLocalUserAvatar();
  const auto state = VexmoUserExtensions::GetLocalUser().GetCosmeticsData().userState;
  _themableView->SetThemeForUser(state ? &state->CosmeticsPublicData : nullptr, true);
}

void PartyHomeViewController::Shown() {
  TrackFirstVisit(0);
  IsOnboarded() ? TryShowDailyRewardPopup() : StartInFront(Welcome());
}

void PartyHomeViewController::WillHide() {
  // Forgets the welcome, so that the next showing starts without its block on the daily reward.
  _welcomeDay = {};
  _dailyRewardCheck.Cancel();
  _infoButton->ClosePopup();
  if (auto* dailyReward = DailyRewardManager::Instance())
    dailyReward->OnUpdated.Remove({this, &PartyHomeViewController::TryShowDailyRewardPopup});
}

void PartyHomeViewController::ReloadEvents() {
  const std::shared_ptr<PartyHomeViewModel> events = VexmoPartyMethods::Instance().GetEvents();
  if (events) events->Refresh();
  // Fades in only when the list was inactive; later reloads swap the content without a blink.
  if (GameObject& list = _canvasGroupEventList->Object(); !list.IsActive()) {
    list.SetActive(true);
    Tween::Alpha(*_canvasGroupEventList, 1, 0.25).From(0).Ease(Ease::InOutCubic);
  }
  // The model may be null here; the list then adds no cells.
  _scroller->Init(events);
  UpdateXpBar();
}

void PartyHomeViewController::UpdateXpBar() {
  // Leaves the bar alone while XP is being animated or still waits to be shown, or it would jump
  // to the final value ahead of the animation.
  if (_xpAnimations > 0 || _claimRewardController->HasXpToShow()) return;
  const auto& progression = PartyProgressionManager::Instance().GetMainProgressionData();
  _xpDisplay->SetProgress(progression.Level, progression.LevelProgress);
  _xpDisplay->SetXPText(progression.XP);
  _levelUpBox->UpdateUI();
}

// The box opens only when the bar has arrived, or it would hear of a level that it has paid.
void PartyHomeViewController::OnXpGained(const PartyXPChangeData& change, float delay) {
  // A counter and not a flag, as animations can overlap: with two under way, the first to end
  // leaves 1 and touches stay off, and the second leaves 0 and turns them on.
  ++_xpAnimations;
  _playerGroup->TakesTouches = false;
  _xpDisplay->AnimateProgress(change, delay, {this, [this] { _playerGroup->TakesTouches = --_xpAnimations == 0; }});
}

// A player who moves on is welcomed next time.
Routine PartyHomeViewController::Welcome() {
  Seconds pause = RealSeconds(0.5);
  co_await pause;
  // Checked after the pause, since another run may have shown the welcome or the player may have
  // been onboarded in the meantime.
  if (_welcomeDay != DateTime() || IsOnboarded()) co_return;
  TrackFirstVisit(1);
  const auto model = std::make_shared<shell::FtueViewModel>();
  // Onboarding is recorded on closing, not on opening, so a welcome that was never closed comes
  // again.
  model->OnClosed = [] {
    account::PrivateState().UserDataState().wasOnboardedToParty = true;
    account::PrivateState().Save(true);
    TrackFirstVisit(2);
  };
  UISystem::Instance()->ShowPopup(_welcomePopup, model);
  _welcomeDay = CommonHelper::Today();
}

void PartyHomeViewController::TryShowDailyRewardPopup() {
  const auto* dailyReward = DailyRewardManager::Instance();
  if (!Object().IsActive() || !dailyReward || !dailyReward->IsEnabled()) return;
  // Each call restarts the half second, so a burst of updates ends in a single check.
  _dailyRewardCheck.Cancel();
  _dailyRewardCheck = CallAfter(0.5, [this] { CheckDailyReward(); });
}

void PartyHomeViewController::CheckDailyReward() {
  // Leaving here ends the repeated checks until an update or a new showing starts them again. A
  // page that is merely covered keeps asking every half second instead.
  if (_welcomeDay == CommonHelper::Today() || !DailyRewardManager::Instance()->CanClaimInArena()) return;
  // It waits for whatever covers the page, such as a party's rewards.
  if (!IsInFront() || _claimRewardController->Object().IsActive()) return TryShowDailyRewardPopup();
  UISystem::Instance()->ShowPopup<economy::DailyRewardPopup>({}, false);
}

void PartyHomeViewController::ShowBadges() {
  UISystem::Instance()->ShowFullScreen<BadgesViewController>(
      std::make_shared<BadgesViewModel>(PartyProgressionManager::Instance().GetCategoryProgressions(), true));
}

void PartyHomeViewController::ShowProfilePopup() {
  social::ProfilePopup::Open(social::ProfileViewModel(VexmoUserExtensions::GetLocalUser()));
}

const Register<PartyHomeViewController> registered;

}  // namespace vexmo::party
