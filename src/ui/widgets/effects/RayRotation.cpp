#include "ui/widgets/effects/RayRotation.h"

#include "engine/motion/Tween.h"

namespace vexmo::ui {

const RegisterComponent<RayRotation> registered("RayRotation");

void RayRotation::Start() {
  Tween::Rotation(_rays->Object(), {0, 0, _rotationZTarget}, _rotationDuration).BackAndForth();
}

}  // namespace vexmo::ui
