/*
 * Fades a canvas group in and out, switching its object on before a fade-in and off after a
 * fade-out. _isLeaving is true from the start of a fade-out until it completes or Activate takes
 * over, so a panel that is still active but on its way out can be brought back.
 */
#include "party/SingleModeViewComponent.h"

#include "engine/motion/Tween.h"

namespace vexmo::party {

float SingleModeViewComponent::Activate(float delay, Action<> done) {
  const bool wasLeaving = std::exchange(_isLeaving, false);
  if (Object().IsActive() && !wasLeaving) {
    done();
    return 0;
  }
  // Only a hidden panel starts from 0; one caught halfway out rises from the alpha it has reached.
  if (!Object().IsActive()) _canvasGroup->Alpha = 0;
  Object().SetActive(true);
  return Fade(1, delay, std::move(done));
}

float SingleModeViewComponent::Deactivate(float delay, Action<> done) {
  if (!Object().IsActive()) {
    done();
    return 0;
  }
  _isLeaving = true;
  return Fade(0, delay, {this, [this, done] {
                           done();
                           // done may call Activate, which clears the flag, and the object then
                           // stays on.
                           if (std::exchange(_isLeaving, false)) Object().SetActive(false);
                         }});
}

float SingleModeViewComponent::Fade(float alpha, float delay, Action<> done) {
  _canvasGroup->IsInteractable = !_isLeaving;  // or a second tap would pay again
  Tween::StopAllOf(*_canvasGroup);
  Tween::Alpha(*_canvasGroup, alpha, _fadeDuration).Ease(Ease::InOutCubic).Delay(delay).OnComplete(std::move(done));
  return _fadeDuration + delay;
}

const Register<SingleModeViewComponent> registered;

}  // namespace vexmo::party
