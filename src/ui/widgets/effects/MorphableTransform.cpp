/*
 * Remembers the object's starting position and scale, then tweens both together towards another
 * object's or back to its own. Start must have run before a return to the original, as it fills in
 * those values.
 */
#include "ui/widgets/effects/MorphableTransform.h"

namespace vexmo::ui {

void MorphableTransform::Start() {
  _origPos = Transform().LocalPosition();
  _origScale = Transform().Scale;
}

void MorphableTransform::MorphTo(Target target, Action<> completed) {
  if (target == Target::Original) return AnimateTo(_origPos, _origScale, std::move(completed));
  // The other object's place is read once here; if it moves during the morph, it isn't followed.
  // Both values are local, each to its own parent.
  const RectTransform& other = _alternativeTargetTransform->Transform;
  AnimateTo(other.LocalPosition(), other.Scale, std::move(completed));
}

void MorphableTransform::AnimateTo(Vector2 position, Vector2 scale, Action<> completed) {
  Tween::Together({Tween::LocalPosition(Object(), position, _posAnimDuration).Ease(Ease::InOutCubic),
                   Tween::Scale(Object(), scale, _sizeAnimDuration).Ease(Ease::Linear)})
      .OnComplete(std::move(completed));
}

void MorphableTransform::ResetToOriginalTransform() {
  Transform().Scale = _origScale;
  Transform().SetLocalPosition(_origPos);
}

const Register<MorphableTransform> registered;

}  // namespace vexmo::ui
