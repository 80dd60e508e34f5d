/*
 * Declares a scroller for reward bundles and the view model it reads them from; callers only hand
 * a plain vector to SetRewards.
 */
#pragma once

#include "party/rewards/PartyRewardBundle.h"
#include "ui/lists/BaseScroller.h"

namespace vexmo::party {

struct PartyEventScrollerModel : ui::IViewModel {
  std::vector<PartyRewardBundle> Rewards;
};

// What each range of places wins.
class PartyEventScroller : public ui::BaseScroller<PartyEventScrollerModel> {
 public:
  void SetRewards(std::vector<PartyRewardBundle> rewards);

 protected:
  void AddCells() override;
};

}  // namespace vexmo::party
