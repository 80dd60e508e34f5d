#pragma once

#include "engine/motion/Particles.h"

namespace vexmo::ui {

// Draws a glittering wave across its place, and is gone when the last spark is.
class MoveTransformOverTime : public Component {
 public:
  void OnEnable() override { Transform().AnchoredPosition = _startPos; }
  void Update() override;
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
  float _period = 0.01f;
  Ref<Particles> _particleSystem;
};

}  // namespace vexmo::ui
