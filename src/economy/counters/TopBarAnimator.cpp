/*
 * Slides the header between y 0 and a place above the screen by tweening its anchored position,
 * with an elastic ease in and a backward swing out.
 */
#include "economy/counters/TopBarAnimator.h"

namespace vexmo::economy {

float TopBarAnimator::Show(Action<> completion) {
  Move(*_header, 0, _durationShow, 0, Ease::OutElastic, std::move(completion));
  // Returned at once, while the bar is still moving.
  return _durationShow;
}

void TopBarAnimator::Hide() {
  constexpr float aboveTheScreen = 300;
  Move(*_header, aboveTheScreen, _durationHide, 0, Ease::InBack);
}

void TopBarAnimator::Move(GameObject& object, float y, float duration, float delay, const Ease& ease,
                          Action<> completion) {
  // Only y changes; x is read when the call is made.
  Tween::AnchoredPosition(object, Vector2{object.Transform.AnchoredPosition.x, y}, duration)
      .Delay(delay)
      .Ease(ease.Swinging(_easeOverShootAmplitude, _easePeriod))
      .OnComplete(std::move(completion));
}

const Register<TopBarAnimator> registered;

}  // namespace vexmo::economy
