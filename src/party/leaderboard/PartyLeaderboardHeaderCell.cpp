/*
 * Shows the player's place and animates it in two steps: Dim fades the number while it is still
 * open, and Land sets the final one and brings it back to full strength.
 */
#include "party/leaderboard/PartyLeaderboardHeaderCell.h"

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "ui/widgets/PositionTextHelper.h"

namespace vexmo::party {

void PartyLeaderboardHeaderCell::SetPosition(int position) {
  const auto data = std::make_shared<PartyLeaderboardHeaderCellData>();
  data->Position = position;
  SetData(data);
}

void PartyLeaderboardHeaderCell::Dim() { Tween::Alpha(*_positionsText, 0.4f, 0.2); }

void PartyLeaderboardHeaderCell::Land(int position) {
  SetPosition(position);
  Tween::Alpha(*_positionsText, 1, 0.1);
  // Starts at 0.6 and swings past full size before it settles.
  Tween::Scale(_positionsText->Object(), 1, 0.3).From(0.6f).Ease(Ease::OutBack.Overshooting(4));
  _sparks->Play();
}

void PartyLeaderboardHeaderCell::UpdateUI() {
  _positionsText->Content = ui::PositionTextHelper::GetPositionString(_data->Position);
}

const Register<PartyLeaderboardHeaderCell> registered;

}  // namespace vexmo::party
