/*
 * Slides the header and the navigation bar by their anchored y and blends the background back to
 * its default colours. The targets are fixed values and not offsets, so Hide can break into a
 * running Show and still end in the right place.
 */
#include "ui/mainlayer/MainLayerAnimator.h"

#include "engine/core/Log.h"

namespace vexmo::ui {

void MainLayerAnimator::Show() {
  Move(*_navbar, 0, _durationShow, 0, Ease::OutElastic);
  Move(*_header, 0, _durationShow, 0, Ease::OutElastic);
}

void MainLayerAnimator::Hide() {
  // The bar ends at y -300 and the header at 300, so they part in opposite directions.
  Move(*_navbar, -300, _durationHide, 0, Ease::InBack);
  Move(*_header, 300, _durationHide, 0, Ease::InBack);
}

void MainLayerAnimator::Move(GameObject& rectangle, float position, float duration, float delay, const Ease& ease) {
  Tween::StopAllOf(rectangle);  // else it would go both ways at once
  const Vector2 to{rectangle.Transform.AnchoredPosition.x, position};
  Tween::AnchoredPosition(rectangle, to, duration)
      .Delay(delay)
      .Ease(ease.Swinging(_easeOverShootAmplitude, _easePeriod));
}

void MainLayerAnimator::SetDefaultBackground() {
  Log::Information("SetDefaultBackground");
  _background->AnimateTo(_defaultColor->Tint1, _defaultColor->Tint2, 0.35f);
}

const Register<MainLayerAnimator> registered;

}  // namespace vexmo::ui
