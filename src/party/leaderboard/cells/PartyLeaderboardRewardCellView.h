/*
 * A leaderboard row that pairs a bundle with the places that win it. The base's Init calls
 * UpdateUI to fill the parts bound in Fields, then resets the content.
 */
#pragma once

#include "party/leaderboard/LeaderboardListData.h"
#include "party/leaderboard/cells/PartyLeaderboardCellView.h"
#include "party/rewards/RewardDisplayController.h"

namespace vexmo::party {

// Stands above the places that win a bundle.
class PartyLeaderboardRewardCellView : public PartyLeaderboardCellView<ListDataPartyReward> {
 public:
  // Colours for the ground, the text of the places and the rewards, bound by name like the row's
  // own parts.
  struct Look {
    Colour Ground, Position, Rewards;

    static constexpr auto Fields() {
      using L = Look;
      return FieldTable(Field("ground", &L::Ground), Field("position", &L::Position), Field("rewards", &L::Rewards));
    }
  };

  void UpdateUI() override;

  static constexpr auto Fields() {
    using V = PartyLeaderboardRewardCellView;
    return ExtendFields<PartyLeaderboardCellView>(
        Field("rewards", &V::_rewardsController), Field("positions", &V::_positionsText),
        Field("ground", &V::_backgroundImage), Field("topLook", &V::_topLook), Field("regularLook", &V::_regularLook));
  }

 private:
  Ref<RewardDisplayController> _rewardsController;
  Ref<Text> _positionsText;
  Ref<Image> _backgroundImage;
  // Two variants of the same colours, so a bundle can stand out without a second kind of row.
  Look _topLook, _regularLook;
};

}  // namespace vexmo::party
