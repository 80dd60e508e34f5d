
#include "economy/flight/GiveRewardAnimator.h"
#include "ui/widgets/effects/Confetti.h"

namespace vexmo::economy {

namespace {

// Confetti, and then one large prize that flies to its place. For buttons and clips to call.
class CustomRewardAnimation : public Component {
 public:
  void GiveReward() {
    if (auto* confetti = ui::Confetti::Instance()) confetti->ShowConfetti();
    CallAfter(1, [this] {
      _animator->AnimateTo(*_icon, 1, 5, *_end, *_start, [] { Log::Information("Animation complete"); });
    });
  }

  static constexpr auto Fields() {
    using C = CustomRewardAnimation;
    return FieldTable(Field("icon", &C::_icon), Field("start", &C::_start), Field("end", &C::_end),
                      Field("animator", &C::_animator));
  }
  static constexpr auto Methods() { return MethodTable(Method("GiveReward", &CustomRewardAnimation::GiveReward)); }

 private:
  Ref<GameObject> _icon, _start, _end;
  Ref<GiveRewardAnimator> _animator;
};

}  // namespace

const Register<CustomRewardAnimation> registered;

}  // namespace vexmo::economy
