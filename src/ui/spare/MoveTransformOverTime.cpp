/*
 * Moves the object to the right along a sine curve, stops the particles once x reaches the end,
 * and switches the object off when they no longer play.
 */
#include "engine/core/Clock.h"
#include "engine/motion/Particles.h"

namespace vexmo::ui {

// Draws a glittering wave across its place, and is gone when the last spark is.
class MoveTransformOverTime : public Component {
 public:
  void OnEnable() override { Transform().AnchoredPosition = _startPos; }

  void Update() override {
    if (!_particleSystem) return;
    const float x = Transform().AnchoredPosition.x, time = float(Clock::DeltaTime());
    // The particles must already be playing at the first Update, or the object goes off at once.
    if (!_particleSystem->IsPlaying())
      Object().SetActive(false);
    else if (x >= static_cast<float>(_endLocationX))
      _particleSystem->Stop();
    else
      Transform().AnchoredPosition = {x + _movementSpeed.x * time,
                                      _movementSpeed.y * time + std::sin(x * _period) * _amplitude};
  }

  // However the component comes to be disabled, its object goes off too and must be set active
  // again for another run.
  void OnDisable() override { Object().SetActive(false); }

  static constexpr auto Fields() {
    using M = MoveTransformOverTime;
    return FieldTable(Field("speed", &M::_movementSpeed), Field("end", &M::_endLocationX),
                      Field("start", &M::_startPos), Field("amplitude", &M::_amplitude), Field("period", &M::_period),
                      Optional("particles", &M::_particleSystem));
  }

 private:
  Vector2 _movementSpeed{1000, 0};  // units a second
  int _endLocationX = 300;
  Vector2 _startPos{-300, 0};
  float _amplitude = 40;
  // Radians for each unit of x: a full wave takes 2π / 0.01, about 628 units, so the default way
  // of 600 shows nearly one.
  float _period = 0.01f;
  Ref<Particles> _particleSystem;
};

const Register<MoveTransformOverTime> registered;

}  // namespace vexmo::ui
