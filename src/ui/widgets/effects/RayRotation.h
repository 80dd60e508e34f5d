#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::ui {

// Rays behind a reward, swinging slowly to and fro.
class RayRotation : public Component {
 public:
  void Start() override;

  static constexpr auto Fields() {
    using R = RayRotation;
    return FieldTable(Field("rays", &R::_rays), Field("angle", &R::_rotationZTarget),
                      Field("duration", &R::_rotationDuration));
  }

 private:
  Ref<Image> _rays;
  float _rotationZTarget = 0;
  float _rotationDuration = 20;
};

}  // namespace vexmo::ui
