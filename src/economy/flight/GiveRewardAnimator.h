#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::economy {

// Flies up to ten copies of a reward's icon from one object to another.
class GiveRewardAnimator : public Component {
 public:
  enum class RewardAnimationType { Single, Multiple };

  // `finished` comes a second after the first copy has landed.
  void AnimateTo(const GameObject& iconTemplate, int amount, float startScale, GameObject& target,
                 const GameObject& startPoint, Action<> finished = {});
};

}  // namespace vexmo::economy
