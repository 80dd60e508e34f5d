#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Tween.h"

namespace vexmo::party {

// Counts 3, 2, 1 before the answers come; a tap cuts it short. The template "PartyQuestionCountdown".
class PartyQuestionCountdown : public Component {
 public:
  void StartCountDown(Action<bool> completed);  // hears whether it ended early; then the countdown hides itself
  void SetTextAndAnimate(int number);

  static constexpr auto Fields() {
    using C = PartyQuestionCountdown;
    return FieldTable(Field("digit", &C::_countdownText), Field("getReady", &C::_getReadyText),
                      Field("circle", &C::_circle), Field("speed", &C::_speed));
  }

 private:
  Routine CountDown(Action<bool> completed);

  Ref<Text> _countdownText, _getReadyText;
  Ref<Image> _circle;
  float _speed = 1.2f;  // digits a second
  Tween _digitTween;
};

}  // namespace vexmo::party
