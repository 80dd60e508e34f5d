#include "party/result/PartyStarsAnimator.h"

namespace vexmo::party {

namespace {
const RegisterComponent<PartyStarsAnimator> registered("PartyStarsAnimator");
}

void PartyStarsAnimator::StartAnimation() {
  StopAnimations();
  for (const auto& star : _stars) Tween::Turn(*star, Random::Chance(0.5) ? 120 : -120, Random::Between(5, 7));
}

void PartyStarsAnimator::StopAnimations() {
  for (const auto& star : _stars) Tween::StopAllOf(*star);
}

}  // namespace vexmo::party
