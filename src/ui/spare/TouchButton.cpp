/*
 * Shrinks the object briefly when a pointer enters and raises OnClick without waiting for the
 * animation.
 */
#include "ui/spare/TouchButton.h"

namespace vexmo::ui {

void TouchButton::OnPointerEnter(const PointerEvent&) {
  const Ease ease = Ease::OutBack.Overshooting(1.5f);
  Tween::StopAllOf(Object());
  _scaleUp = Tween::Scale(Object(), 0.94f, 0.25).Ease(ease);
  OnClick();
  // Begins after 0.15 of the shrink's 0.25 seconds, so it stops that first.
  Tween::Scale(Object(), 1, 0.25).Ease(ease).Delay(0.15).OnStart({this, [this] { _scaleUp.Stop(); }});
}

const Register<TouchButton> registered;

}  // namespace vexmo::ui
