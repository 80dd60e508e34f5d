/*
 * Fades an amount in and out again, a new one replacing the one before.
 */
#include "economy/flight/CurrencyAnimationOverlayText.h"

#include "engine/motion/Tween.h"

namespace vexmo::economy {

void CurrencyAnimationOverlayText::ShowAmount(int amount) {
  Tween::StopAllOf(*_text);
  _text->Content = fmt::format("+{}", amount);
  _text->Object().SetActive(true);
  Tween::Alpha(*_text, 1, _fadeDuration).From(0).Ease(Ease::InOutCubic);
  const auto hide = [this] { _text->Object().SetActive(false); };
  // By default it is fully visible at 0.5 s, fades from 0.75 s and is switched off at 1.25 s.
  Tween::Alpha(*_text, 0, _fadeDuration).Ease(Ease::InOutCubic).Delay(_showDelay).OnComplete({this, hide});
}

const Register<CurrencyAnimationOverlayText> registered;

}  // namespace vexmo::economy
