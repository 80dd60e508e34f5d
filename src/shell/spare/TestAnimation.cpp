#include "ui/widgets/effects/AnimationBase.h"

namespace vexmo::shell {

namespace {

// For a trial view's button: tries out the animations below it.
class TestAnimation : public Component {
 public:
  static constexpr auto Methods() { return MethodTable(Method("Test", &TestAnimation::Test)); }

 private:
  void Test() {
    for (auto* animation : Object().GetComponentsInChildren<ui::AnimationBase>()) animation->TestAnimation();
  }
};

}  // namespace

const Register<TestAnimation> registered;

}  // namespace vexmo::shell
