#include "events/views/leagues/LeagueChestController.h"

#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/rewards/RewardPayer.h"
#include "engine/objects/ComponentClass.h"
#include "events/model/EventData.h"
#include "events/views/claim/WonAvatarItem.h"
#include "events/views/leagues/LeagueDataSource.h"
#include "solo/popups/RewardPopup.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

const RegisterComponent<LeagueChestController> leagueChestController("LeagueChestController");

constexpr double ChestFade = 0.2;

void LeagueChestController::Init(const EventData& event, LeagueChestData chest, Action<> onSaveClaim,
                                 Action<> onClaimSuccess) {
  _data = std::move(chest);
  _claimId = "chest:" + event.GetRoomId();
  _onSaveClaim = std::move(onSaveClaim);
  _onClaimSuccess = std::move(onClaimSuccess);
  Log::Information("League chest - league \"{}\", score: {}", _data.League, _data.Score);
}

void LeagueChestController::UpdateChest(int score, bool hasClaimed) {
  const bool isOpenable = score >= _data.Score && !hasClaimed;
  const LeagueData league = LeagueDataSource::Instance().LeagueOfId(_data.League);
  _openButton->SetInteractable(isOpenable);
  _animator->Play(isOpenable ? "Idle" : "Reset");
  _image->SetSprite(hasClaimed ? league.SpriteChestOpen : league.SpriteChest);
  _image->SetEnabled(_image->Sprite() != nullptr);
}

void LeagueChestController::OnOpenChestClick() {
  if (_data.Rewards.empty()) return;
  auto* popup = ui::UISystem::Instance()->ShowPopup<solo::RewardPopup>();
  if (!popup) return;
  _openButton->SetInteractable(false);
  Tween::Alpha(*_image, 0, ChestFade);
  tracking::Tracking::TrackClaimLeagueChest(_data.League);
  popup->Init(_data.Rewards);
  popup->OnWillHide.Add({this, &LeagueChestController::RewardPlayer});
  popup->OnHidden.Add({this, &LeagueChestController::OnPopupHidden});
}

void LeagueChestController::RewardPlayer() {
  economy::RewardClaim claim{.Id = _claimId,
                             .Items = _data.Rewards,
                             .Reason = economy::ChangeCurrencyBalanceData::ReasonLeagueChestReward,
                             .Record = _onSaveClaim};
  auto& payer = economy::RewardPayer::Instance();
  if (!payer.Claim(claim, *this)) _onSaveClaim();
  for (size_t item = 0; item < claim.Items.size(); ++item) payer.PayItem(claim, item, nullptr);
  RememberWonAvatarItem(claim.Items);
}

void LeagueChestController::OnPopupHidden() {
  _onClaimSuccess();
  Tween::Alpha(*_image, 1, ChestFade);
}

}  // namespace vexmo::events
