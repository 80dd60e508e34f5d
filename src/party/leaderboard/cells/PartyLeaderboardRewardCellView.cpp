#include "party/leaderboard/cells/PartyLeaderboardRewardCellView.h"

#include "engine/objects/ComponentClass.h"
#include "ui/widgets/PositionTextHelper.h"

namespace vexmo::party {

using ui::PositionTextHelper;

const RegisterComponent<PartyLeaderboardRewardCellView> partyLeaderboardRewardCellView(
    "PartyLeaderboardRewardCellView");

void PartyLeaderboardRewardCellView::UpdateUI() {
  constexpr int topPlaces = 4;
  const PartyLeaderboardRewardCellData& row = *_data->Data;
  const bool isOnePlace = row.GetFromPos() == row.GetToPos();
  const Look& look = isOnePlace && row.GetFromPos() < topPlaces ? _topLook : _regularLook;
  _rewardsController->UpdateDisplays(row.GetItems());
  _rewardsController->SetFontColor(look.Rewards);
  _backgroundImage->SetColour(look.Ground);
  _positionsText->SetColour(look.Position);
  _positionsText->Content = PositionTextHelper::GetPositionString(row.GetFromPos() + 1);
  if (!isOnePlace) _positionsText->Content += " - " + PositionTextHelper::GetPositionString(row.GetToPos() + 1);
}

}  // namespace vexmo::party
