/*
 * Turns its object at a steady rate, a little in each frame.
 */
#include "engine/core/Clock.h"
#include "engine/objects/Component.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

class RotateTransformOverTime : public Component {
 public:
  // Scaling by the frame's length makes the pace independent of the frame rate: at -1, a frame of
  // 0.02 seconds adds -0.02 to z.
  void Update() override { Transform().Rotation = Transform().Rotation + _rotationSpeed * float(Clock::DeltaTime()); }

  static constexpr auto Fields() { return FieldTable(Field("speed", &RotateTransformOverTime::_rotationSpeed)); }

 private:
  Vector3 _rotationSpeed{0, 0, -1};  // degrees a second
};

const Register<RotateTransformOverTime> registered;

}  // namespace vexmo::ui
