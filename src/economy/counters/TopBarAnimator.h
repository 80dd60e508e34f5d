#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::economy {

// Slides a bar in from above the screen, and out again.
class TopBarAnimator : public Component {
 public:
  float Show(Action<> completion = {});  // answers how long it takes
  void Hide();
  void Move(GameObject& object, float y, float duration, float delay, const Ease& ease, Action<> completion = {});

  static constexpr auto Fields() {
    using T = TopBarAnimator;
    return FieldTable(Field("header", &T::_header), Field("durationShow", &T::_durationShow),
                      Field("durationHide", &T::_durationHide),
                      Field("easeOverShootAmplitude", &T::_easeOverShootAmplitude),
                      Field("easePeriod", &T::_easePeriod));
  }

 private:
  Ref<GameObject> _header;
  float _durationShow = 0.6f;
  float _durationHide = 0.25f;
  float _easeOverShootAmplitude = 1;
  float _easePeriod = 0.7f;
};

}  // namespace vexmo::economy
