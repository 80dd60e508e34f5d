/*
 * Declares a component that turns its object a little in each frame, at a speed set through its
 * fields.
 */
#pragma once

#include "engine/objects/Component.h"

namespace vexmo::ui {

class RotateTransformOverTime : public Component {
 public:
  void Update() override;

  static constexpr auto Fields() { return FieldTable(Field("speed", &RotateTransformOverTime::_rotationSpeed)); }

 private:
  Vector3 _rotationSpeed{0, 0, -1};  // degrees a second
};

}  // namespace vexmo::ui
