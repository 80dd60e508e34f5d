#include "ui/widgets/effects/RotateTransformOverTime.h"

#include "engine/core/Clock.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

const RegisterComponent<RotateTransformOverTime> registered("RotateTransformOverTime");

void RotateTransformOverTime::Update() {
  Transform().Rotation = Transform().Rotation + _rotationSpeed * float(Clock::DeltaTime());
}

}  // namespace vexmo::ui
