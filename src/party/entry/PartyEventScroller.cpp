/*
 * Turns reward bundles into scroller cells: SetRewards wraps them in a fresh model for Init, and
 * AddCells makes one cell per bundle, in the order of the list.
 */
#include "party/entry/PartyEventScroller.h"

#include "party/leaderboard/LeaderboardListData.h"

namespace vexmo::party {

void PartyEventScroller::SetRewards(std::vector<PartyRewardBundle> rewards) {
  const auto model = std::make_shared<PartyEventScrollerModel>();
  model->Rewards = std::move(rewards);
  Init(model);
}

void PartyEventScroller::AddCells() {
  for (const PartyRewardBundle& bundle : _model->Rewards)
    AddCell<ListDataPartyReward>().Data = std::make_shared<PartyLeaderboardRewardCellData>(bundle);
}

const Register<PartyEventScroller> registered;

}  // namespace vexmo::party
