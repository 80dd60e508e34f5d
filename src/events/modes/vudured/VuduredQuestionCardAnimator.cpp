/*
 * Moves one card for its stack: Show lets it grow in, AnimateNewQuestion takes it to another
 * place, and SetScaleAndPosition puts it there at once.
 */
#include "events/modes/vudured/VuduredQuestionCardAnimator.h"

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

void VuduredQuestionCardAnimator::Show(const Vector3& scale, double delay) {
  // Starts 0.2 seconds after the growth: with a delay of 0.3 the card begins to fade in at 0.5.
  Tween::Alpha(*_canvasGroup, 1, 0.2).From(0).Delay(delay + 0.2);
  Tween::Scale(Object(), scale, 0.4).From(0).Delay(delay).Ease(Ease::OutBack.Overshooting(0.8f));
}

void VuduredQuestionCardAnimator::SetScaleAndPosition(const Place& place) {
  // A tween still running would overwrite the values set below.
  Tween::StopAllOf(Object());
  Transform().AnchoredPosition = place.position;
  Transform().Scale = place.scale;
  // The front card is tilted while it is swiped.
  Transform().Rotation = {};
}

void VuduredQuestionCardAnimator::AnimateNewQuestion(const Place& place, double seconds, double delay) {
  Tween::AnchoredPosition(Object(), place.position, seconds).Delay(delay).Ease(Ease::InOutBack);
  Tween::Scale(Object(), place.scale, seconds).Delay(delay).Ease(Ease::InOutBack);
}

const Register<VuduredQuestionCardAnimator> registered;

}  // namespace vexmo::events
