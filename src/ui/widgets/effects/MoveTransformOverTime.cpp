/*
 * Carries a particle system along a wave, stops it past the end position and switches the object
 * off once nothing is playing.
 */
#include "ui/widgets/effects/MoveTransformOverTime.h"

#include "engine/core/Clock.h"

namespace vexmo::ui {

const RegisterComponent<MoveTransformOverTime> registered("MoveTransformOverTime");

void MoveTransformOverTime::Update() {
  if (!_particleSystem) return;
  const float x = Transform().AnchoredPosition.x, time = float(Clock::DeltaTime());
  // Height comes from x: at x 100, with period 0.01, amplitude 40 and no vertical speed, it is 40
  // * sin(1), about 33.7.
  if (!_particleSystem->IsPlaying())
    Object().SetActive(false);
  else if (x >= static_cast<float>(_endLocationX))
    _particleSystem->Stop();
  else
    Transform().AnchoredPosition = {x + _movementSpeed.x * time,
                                    _movementSpeed.y * time + std::sin(x * _period) * _amplitude};
}

}  // namespace vexmo::ui
