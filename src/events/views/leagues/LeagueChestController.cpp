/*
 * Lets the player open a league's chest and pays out its rewards. Init stores the claim id and
 * both callbacks, and UpdateChest decides whether the button works. A click shows the reward
 * popup; the rewards are paid as it is about to hide, and success is told once it has hidden.
 */
#include "events/views/leagues/LeagueChestController.h"

#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/rewards/RewardPayer.h"
#include "engine/objects/ComponentClass.h"
#include "events/model/EventData.h"
#include "events/views/claim/WonAvatarItem.h"
#include "solo/popups/RewardPopup.h"
#include "tracking/Tracking.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

void LeagueChestController::Init(const EventData& event, LeagueChestData chest, Action<> onSaveClaim,
                                 Action<> onClaimSuccess) {
  _chest->Init(std::move(chest));
  // Built from the room alone, so the same room gives the same claim id each time.
  _claimId = "chest:" + event.GetRoomId();
  _onSaveClaim = std::move(onSaveClaim);
  _onClaimSuccess = std::move(onClaimSuccess);
}

void LeagueChestController::UpdateChest(int score, bool hasClaimed) {
  // Reaching the score exactly is enough: for a chest at 100, a score of 100 opens it and 99
  // doesn't.
  const bool isOpenable = score >= _chest->Data().Score && !hasClaimed;
  _openButton->SetInteractable(isOpenable);
  _animator->Play(isOpenable ? "Idle" : "Reset");
  _chest->UpdateChest(hasClaimed);
}

void LeagueChestController::OnOpenChestClick() {
  if (_chest->Data().Rewards.empty()) return;
  using Ground = ui::GenericPopupData::BackgroundType;
  auto* popup = ui::UISystem::Instance()->ShowPopup<solo::RewardPopup>(
      std::make_shared<ui::GenericPopupData>()->SetBackground(Ground::DarkOverlay));
  // Nothing has changed yet at this point, so without a popup the chest can still be opened.
  if (!popup) return;
  // Switched off at once, so that a second tap can't begin another claim.
  _openButton->SetInteractable(false);
  _chest->Fade(0);
  tracking::Tracking::TrackClaimLeagueChest(_chest->Data().League);
  popup->Init(_chest->Data().Rewards);
  popup->OnWillHide.Add({this, &LeagueChestController::RewardPlayer});
  popup->OnHidden.Add({this, &LeagueChestController::OnPopupHidden});
}

void LeagueChestController::RewardPlayer() {
  economy::RewardClaim claim{.Id = _claimId,
                             .Items = _chest->Data().Rewards,
                             .Reason = economy::ChangeCurrencyBalanceData::ReasonLeagueChestReward,
                             .Record = _onSaveClaim};
  auto& payer = economy::RewardPayer::Instance();
  // The claim is entered as a whole before its items are paid one by one.
  payer.Claim(claim, *this);
  for (size_t item = 0; item < claim.Items.size(); ++item) payer.PayItem(claim, item, nullptr);
  RememberWonAvatarItem(claim.Items);
}

void LeagueChestController::OnPopupHidden() {
  _onClaimSuccess();
  _chest->Fade(1);
}

const Register<LeagueChestController> registered;

}  // namespace vexmo::events
