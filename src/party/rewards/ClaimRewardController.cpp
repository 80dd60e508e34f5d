/*
 * Books a party's rewards first and shows them afterwards. Credit claims the items and applies the
 * event's progress and the experience, leaving the gains in _xpGains. StartClaimProcedure later
 * builds the claim again from the event and the place, and HandOut plays its items one by one,
 * taking the gains off the queue in the order they were credited. Both sides go through ClaimFor,
 * so that they work with the same id and the same order of items, which are paid by index.
 */
#include "party/rewards/ClaimRewardController.h"

#include "economy/currency/CurrencyManager.h"
#include "engine/objects/ComponentClass.h"
#include "party/model/PartyEventData.h"
#include "party/progress/LevelUpRewardController.h"
#include "services/audio/GameSounds.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::party {

using economy::PartyRewardItem;
using economy::PartyRewardItemType;
using economy::RewardClaim;
using economy::RewardPayer;

namespace {

economy::CurrencyAnimationTarget* CounterFor(PartyRewardItemType type) {
  auto& animator = economy::CurrencyManager::Instance()->Animator();
  if (type == PartyRewardItemType::Tickets) return animator.GetLatestTarget(services::CurrencyType::Tickets);
  if (type == PartyRewardItemType::Coins) return animator.GetLatestTarget(services::CurrencyType::Coins);
  return nullptr;
}

bool IsXp(const PartyRewardItem& item) { return item.IsRewardType(PartyRewardItemType::XP) && item.Amount > 0; }

RewardClaim ClaimFor(const PartyEventData& event, int position) {
  RewardClaim claim{.Id = "party:" + event.GetRoomId(), .Reason = economy::ChangeTicketBalanceData::ReasonArenaReward};
  // Without a bundle for the place the claim stays empty, and HandOut goes straight to its closing
  // pause.
  if (const PartyRewardBundle* bundle = event.GetRewardForPosition(position)) claim.Items = bundle->Items;
  // These items are the claim's own copies, so the event's icon is set without touching the
  // bundle.
  for (PartyRewardItem& item : claim.Items)
    if (item.IsBadge()) item.Map = event.GetCategoryMap();
  return claim;
}

}  // namespace

void ClaimRewardController::Credit(const PartyEventData& event, int position) {
  RewardClaim claim = ClaimFor(event, position);
  RewardPayer::Instance().Claim(claim, *this);
  PartyProgressionManager& progression = PartyProgressionManager::Instance();
  const std::string source = account::SourceOf(event.GetRoomId(), event.GetAdjustedEndDateTime());
  progression.ProgressEvent(event.GetCategoryId(), event.GetEventName(), position);
  for (const PartyRewardItem& item : claim.Items) {
    if (!IsXp(item)) continue;
    const PartyXPChangeData gain = progression.ProgressMainProgression(item.Amount, true, source);
    // Going from level 3 to 5 saves 4 and 5; without a new level nothing is saved here.
    for (int level = gain.oldLevel + 1; level <= gain.newLevel; ++level) LevelUpRewardController::SaveLevelUp(level);
    _xpGains.push_back(gain);
  }
  // Without experience the loop made no progression call, so the event's progress is saved here.
  if (std::ranges::none_of(claim.Items, IsXp)) progression.Save(true, source);
}

void ClaimRewardController::SetActive(bool active, Action<> done) {
  Tween::StopAllOf(*_canvasGroup);
  if (active) {
    Object().SetActive(true);
    Object().MoveToFront();
    _canvasGroup->Alpha = 0;
  }
  if (_loader) _loader->SetActive(true);
  const auto end = [this, active, done] {
    // On the way out the object stays active until the fade ends, or the fade couldn't be seen.
    Object().SetActive(active);
    done();
  };
  Tween::Alpha(*_canvasGroup, active ? 1 : 0, 0.5).Ease(Ease::InOutCubic).OnComplete({this, end});
}

void ClaimRewardController::StartClaimProcedure(const PartyEventData& event, int position, Action<> finished) {
  RewardClaim claim = ClaimFor(event, position);
  if (_loader) _loader->SetActive(false);
  if (std::ranges::any_of(claim.Items, &PartyRewardItem::IsBadge))
    tracking::TrackingApi::Trackmagic("arena_medal_won", "");
  StartRoutine(HandOut(std::move(claim), std::move(finished)),
               Until::Destroyed);  // also when the player turns the page
}

Routine ClaimRewardController::HandOut(RewardClaim claim, Action<> finished) {
  for (size_t index = 0; index < claim.Items.size(); ++index) {
    if (index > 0) co_await RealSeconds(0.4);
    const Promise<> arrived;
    HandOutItem(claim, index, [arrived] { arrived.Resolve(); });
    // Holds the next item back until this one calls back, so each branch of HandOutItem has to
    // pass `done` on, or the overlay would never close.
    co_await arrived;
  }
  co_await RealSeconds(0.5);
  // Starts the 0.5 s fade without waiting for it, so the callback runs while the overlay is still
  // fading.
  SetActive(false);
  finished();
}

void ClaimRewardController::HandOutItem(const RewardClaim& claim, size_t index, const Action<>& done) {
  const PartyRewardItem& item = claim.Items[index];
  _rewardAnimator->SetReward(item, int(index), false);
  services::GameSounds::PlayArenaRewardTicketSpawn();
  if (item.IsBadge()) {
    _rewardAnimator->AnimateTo(*_targetBadge, 1, RewardAnimationType::Single, 4, done);
  } else if (IsXp(item) && HasXpToShow()) {
    const float flight = _rewardAnimator->AnimateTo(*_targetXp, item.Amount, RewardAnimationType::Multiple, 2.5f, done);
    // The event gets a reference to the front gain, so the gain is removed only afterwards. A
    // flight of 2 s is announced as 1.4 s, because the first icons land before the last.
    OnXpGained(_xpGains.front(), 0.7f * flight);
    _xpGains.pop_front();
  } else {
    RewardPayer::Instance().PayItem(claim, index, CounterFor(item.RewardType), {}, done);
  }
}

const Register<ClaimRewardController> registered;

}  // namespace vexmo::party
