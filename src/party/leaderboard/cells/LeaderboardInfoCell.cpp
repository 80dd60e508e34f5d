#include "party/leaderboard/cells/LeaderboardInfoCell.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::party {

const RegisterComponent<LeaderboardInfoCell> leaderboardInfoCell("LeaderboardInfoCell");

void LeaderboardInfoCell::UpdateUI() { _titleText->Content = _data->Title; }

}  // namespace vexmo::party
