/*
 * Holds the text object and the timings of its fades, and keeps it switched off until an amount is
 * shown.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::economy {

// "+250", which comes and goes while the icons spread.
class CurrencyAnimationOverlayText : public Component {
 public:
  void ShowAmount(int amount);

  void Awake() override { _text->Object().SetActive(false); }

  static constexpr auto Fields() {
    using T = CurrencyAnimationOverlayText;
    return FieldTable(Field("text", &T::_text), Field("fadeDuration", &T::_fadeDuration),
                      Field("showDelay", &T::_showDelay));
  }

 private:
  Ref<Text> _text;
  float _fadeDuration = 0.5f;
  // Counted from the start of the fade-in, so a value below _fadeDuration would make both fades
  // overlap.
  float _showDelay = 0.75f;
};

}  // namespace vexmo::economy
