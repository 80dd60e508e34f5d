/*
 * Scales an object down on a press and back to 1 afterwards, with one tween at a time.
 */
#include "ui/widgets/buttons/PressBounce.h"

namespace vexmo::ui {

float PressBounce::ShrinkBy(const GameObject& object) {
  const Vector2 size = object.Transform.Size();
  // 400 units give 20 / 400 = 0.05; 100 would give 0.2 and get 0.08. The 1 prevents a division by
  // zero.
  return std::min(20 / std::max({size.x, size.y, 1.f}), 0.08f);
}

void PressBounce::Down(GameObject& object) {
  _isDown = true;
  ScaleTo(object, 1 - ShrinkBy(object));
}

void PressBounce::Up(GameObject& object) {
  if (std::exchange(_isDown, false)) ScaleTo(object, 1);
}

void PressBounce::ScaleTo(GameObject& object, float scale) {
  _tweener.Stop();
  _tweener = Tween::Scale(object, scale, 0.25).Ease(Ease::OutBack.Overshooting(5));
}

}  // namespace vexmo::ui
