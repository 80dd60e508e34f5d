#include "social/avatar/rig/AvatarAnimationController.h"

namespace vexmo::gallery {

namespace {

// Names a clip that is being worked on, with its rig, so that both are checked when the view is read. It takes no part
// in the view.
class AvatarAnimationTester : public Component {
 public:
  void Start() override { Destroy(); }

  static constexpr auto Fields() {
    using T = AvatarAnimationTester;
    return FieldTable(Field("clip", &T::_clip), Field("animationController", &T::_animationController));
  }

 private:
  ClipRef _clip;
  Ref<social::AvatarAnimationController> _animationController;
};

}  // namespace

const Register<AvatarAnimationTester> registered;

}  // namespace vexmo::gallery
