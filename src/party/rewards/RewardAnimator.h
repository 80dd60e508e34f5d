#pragma once

#include "economy/flight/GiveRewardAnimator.h"
#include "party/rewards/RewardDisplay.h"

namespace vexmo::party {

using RewardAnimationType = economy::GiveRewardAnimator::RewardAnimationType;

// Flies copies of a reward's icon from where it stands to a target.
class RewardAnimator : public Component {
 public:
  void SetReward(const economy::PartyRewardItem& reward, int position, bool hasMultipleProducts);
  // Answers the seconds until the last icon arrives.
  float AnimateTo(GameObject& targetParent, int amount, RewardAnimationType type, float startScale, Action<> finished);

  static constexpr auto Fields() {
    return FieldTable(Field("source", &RewardAnimator::_rewardsItems), Field("text", &RewardAnimator::_text));
  }

 private:
  Routine ShowAmount(int amount);
  float Launch(GameObject& target, RewardAnimationType type, float startScale);

  Ref<RewardDisplay> _rewardsItems;  // never shown itself
  Ref<Text> _text;
};

}  // namespace vexmo::party
