/*
 * Draws a player's row and alters it while another row climbs past. Init clears the outline, lets
 * the base call UpdateUI and then sets the avatar. DropCell goes through UpdatePosition, which
 * changes the row's data and runs UpdateUI again, so the avatar is left alone.
 */
#include "party/leaderboard/cells/PartyLeaderboardEntryCellView.h"

#include "engine/objects/ComponentClass.h"
#include "platform/ScreenReaderElement.h"
#include "services/audio/GameSounds.h"
#include "services/texts/ScriptLocalization.h"
#include "social/avatar/UserAvatar.h"

namespace vexmo::party {

void PartyLeaderboardEntryCellView::Awake() {
  // Added once, and it looks up _data at the tap, so it acts for the player that the row shows by
  // then.
  _button->OnClick.Add({this, [this] {
                          if (_data) _data->Action();
                        }});
}

void PartyLeaderboardEntryCellView::Init() {
  SetOutlineOpacity(0);
  PartyLeaderboardCellView::Init();
  _avatar->SetAvatar(_data->Data->GetCosmeticsData());
}

void PartyLeaderboardEntryCellView::UpdateUI() {
  const PartyLeaderboardEntryCellData& row = *_data->Data;
  const Look& look = row.IsLocalPlayer() ? _localLook : _defaultLook;
  _positionText->Content = std::to_string(row.Position());
  _userNameText->Content = row.IsLocalPlayer() ? Terms::GENERAL_YOU() : row.UserName();
  _userNameText->SetColour(look.Text);
  _scoreText->Content = row.Score();
  _button->GetComponent<platform::ScreenReaderElement>()->SpokenText =
      fmt::format("{}, {}, {}", row.Position(), _userNameText->PlainContent(), row.Score());
  _posBGImage->SetColour(look.Boxes);
  _scoreBGImage->SetColour(look.Boxes);
  _bgImage->SetGradientColors(look.Left, look.Right);
  // Called without a reward too, so that the slots and the name's width don't stay as an earlier
  // reward left them.
  if (_rewardsDisplayController) ShowReward(row.Reward().value_or(PartyRewardBundle()));
}

// Empty slots give their room to the name.
void PartyLeaderboardEntryCellView::ShowReward(const PartyRewardBundle& reward) {
  _rewardsDisplayController->UpdateDisplays(reward.Items);
  const auto& slots = _rewardsDisplayController->RewardDisplays();
  // The min keeps the unsigned subtraction from wrapping when there are more items than slots.
  const size_t emptySlots = slots.size() - std::min(slots.size(), reward.Items.size());
  float& width = _userNameText->Transform().SizeDelta.x;
  // Kept from the first call, as widening the current width would add up with each update. At 300
  // wide, with three slots of 80 and one item, the name gets 300 + 2 * 80 = 460.
  if (!_originalSizeDelta) _originalSizeDelta = width;
  width = *_originalSizeDelta + float(emptySlots) * slots.front()->Transform().Size().x;
}

void PartyLeaderboardEntryCellView::UpdatePosition(int addToPosition) {
  _data->Data->SetNewPosition(_data->Data->Position() + addToPosition);
  UpdateUI();
}

void PartyLeaderboardEntryCellView::DropCell(float velocity, float dropHeight) {
  UpdatePosition(+1);
  services::GameSounds::PlayPartyLeaderboardOpponentPassed();
  // A velocity of 20 gives 0.3 seconds, 100 is held at 0.1 and 5 at 0.6. Zero or less would break
  // the division and takes the slowest drop.
  const float seconds = velocity > 0 ? Clamp(6 / velocity, 0.1f, 0.6f) : 0.6f;
  Tween::AnchoredPosition(*_content, OnlyY(-dropHeight), seconds);
}

const Register<PartyLeaderboardEntryCellView> registered;

}  // namespace vexmo::party
