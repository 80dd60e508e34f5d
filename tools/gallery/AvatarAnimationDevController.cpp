/*
 * Dresses a rig at random when it starts, then plays the reactions that a view asks for by name
 * through React.
 */
#include "social/avatar/rig/AvatarRigged.h"

namespace vexmo::gallery {

namespace {

// Dresses a rig at random, to look at its reactions.
class AvatarAnimationDevController : public Component {
 public:
  void Start() override { _rig->RandomizeAvatar(); }
  // A name that is no AvatarAnimationType yields no value, and value() then throws instead of
  // playing something else.
  void React(const std::string& type) { _rig->PlayAnimation(FromName<social::AvatarAnimationType>(type).value()); }

  static constexpr auto Fields() { return FieldTable(Field("rig", &AvatarAnimationDevController::_rig)); }
  static constexpr auto Methods() { return MethodTable(Method("React", &AvatarAnimationDevController::React)); }

 private:
  Ref<social::AvatarRigged> _rig;
};

}  // namespace

const Register<AvatarAnimationDevController> registered;

}  // namespace vexmo::gallery
