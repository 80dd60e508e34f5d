#pragma once

#include "engine/canvas/Text.h"
#include "party/leaderboard/LeaderboardListData.h"
#include "party/leaderboard/cells/PartyLeaderboardCellView.h"

namespace vexmo::party {

// The player's place, above a leaderboard.
class PartyLeaderboardHeaderCell : public PartyLeaderboardCellView<PartyLeaderboardHeaderCellData> {
 public:
  void SetPosition(int position);  // from 1
  void UpdateUI() override;

  static constexpr auto Fields() {
    return ExtendFields<PartyLeaderboardCellView>(Field("position", &PartyLeaderboardHeaderCell::_positionsText));
  }

 private:
  Ref<Text> _positionsText;
};

}  // namespace vexmo::party
