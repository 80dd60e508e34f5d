#include "party/leaderboard/PartyLeaderboardHeaderCell.h"

#include "engine/objects/ComponentClass.h"
#include "ui/widgets/PositionTextHelper.h"

namespace vexmo::party {

const RegisterComponent<PartyLeaderboardHeaderCell> partyLeaderboardHeaderCell("PartyLeaderboardHeaderCell");

void PartyLeaderboardHeaderCell::SetPosition(int position) {
  const auto data = std::make_shared<PartyLeaderboardHeaderCellData>();
  data->Position = position;
  SetData(data);
}

void PartyLeaderboardHeaderCell::UpdateUI() {
  _positionsText->Content = ui::PositionTextHelper::GetPositionString(_data->Position);
}

}  // namespace vexmo::party
