/*
 * Starts one rotation tween on the rays when the component starts and leaves the swinging to it,
 * so nothing here runs each frame.
 */
#include "engine/canvas/Image.h"
#include "engine/motion/Tween.h"

namespace vexmo::ui {

// Rays behind a reward, swinging slowly to and fro.
class RayRotation : public Component {
 public:
  void Start() override {
    // Only z has a target other than 0, so the rays turn within the plane of the canvas.
    Tween::Rotation(_rays->Object(), {0, 0, _rotationZTarget}, _rotationDuration).BackAndForth();
  }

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

const Register<RayRotation> registered;

}  // namespace vexmo::ui
