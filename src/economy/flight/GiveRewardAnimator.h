#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::economy {

// Flies up to ten copies of a reward's icon from one object to another.
class GiveRewardAnimator : public Component {
 public:
  enum class RewardAnimationType { Single, Multiple };
  static constexpr int MostCopies = 10;

  // Pops it out at the start, flies it to the target and destroys it there. Answers when it lands. One of many takes a
  // random share of the time, from the least to 0.7.
  static float FlyCopy(GameObject& copy, RewardAnimationType type, float startScale, const GameObject& target,
                       Vector2 start, float leastShare);

  // `finished` comes a second after the first copy has landed.
  void AnimateTo(const GameObject& iconTemplate, int amount, float startScale, GameObject& target,
                 const GameObject& startPoint, Action<> finished = {});
};

}  // namespace vexmo::economy
