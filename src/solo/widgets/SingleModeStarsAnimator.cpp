#include "solo/widgets/SingleModeStarsAnimator.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"

namespace vexmo::solo {

const RegisterComponent<SingleModeStarsAnimator> starsAnimator("SingleModeStarsAnimator");

void SingleModeStarsAnimator::StartAnimation() {
  for (const auto& star : _stars) Tween::Turn(*star, Random::Chance(0.5) ? 120 : -120, Random::Between(5, 7));
}

void SingleModeStarsAnimator::StopAnimations() {
  for (const auto& star : _stars)
    if (star) Tween::StopAllOf(*star);
}

}  // namespace vexmo::solo
