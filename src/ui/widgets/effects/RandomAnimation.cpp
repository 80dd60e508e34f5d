/*
 * Adds up frame time and, at each check, may start the clip if it is idle. With a _chance of 1 or
 * less it never plays.
 */
#include "ui/widgets/effects/RandomAnimation.h"

#include "engine/core/Clock.h"
#include "engine/core/Random.h"

namespace vexmo::ui {

const RegisterComponent<RandomAnimation> registered("RandomAnimation");

void RandomAnimation::Update() {
  if (_time > _updateFrequencyInSec) {
    _time = 0;
    if (_animation && !_animation->IsPlaying() && _chance > 1 && Random::Whole(_chance) == 1) _animation->Play();
  }
  _time += float(Clock::DeltaTime());
}

}  // namespace vexmo::ui
