/*
 * A leaderboard row with a single text, bound by the name "title"; the base's Init has UpdateUI
 * fill it before the content is reset.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "party/leaderboard/LeaderboardListData.h"
#include "party/leaderboard/cells/PartyLeaderboardCellView.h"

namespace vexmo::party {

class LeaderboardInfoCell : public PartyLeaderboardCellView<LeaderboardInfoCellData> {
 public:
  void UpdateUI() override;

  static constexpr auto Fields() {
    return ExtendFields<PartyLeaderboardCellView>(Field("title", &LeaderboardInfoCell::_titleText));
  }

 private:
  Ref<Text> _titleText;
};

}  // namespace vexmo::party
