#pragma once

#include "party/rewards/PartyRewardBundle.h"
#include "party/rewards/RewardDisplayController.h"

namespace vexmo::party {

// The rewards of the first places, one row each.
class PartyEventTopRewards : public Component {
 public:
  void SetRewards(const std::vector<PartyRewardBundle>& bundles);

  static constexpr auto Fields() { return FieldTable(Field("rows", &PartyEventTopRewards::_controllers)); }

 private:
  std::vector<Ref<RewardDisplayController>> _controllers;
};

}  // namespace vexmo::party
