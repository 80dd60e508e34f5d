#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::questions {

// Shows the timer beside it as a number that counts down from Min + Max to Min.
class TimerLabel : public Component {
 public:
  int Max = 20;
  int Min = 0;

  void SetText(std::string text) { _text->Content = std::move(text); }

  void Awake() override;

  static constexpr auto Fields() {
    return FieldTable(Field("text", &TimerLabel::_text), Field("max", &TimerLabel::Max),
                      Field("min", &TimerLabel::Min));
  }

 private:
  void Show(float normalizedTime);

  Ref<Text> _text;
};

}  // namespace vexmo::questions
