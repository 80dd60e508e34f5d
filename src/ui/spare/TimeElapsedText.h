/*
 * Declares a label for a span that its caller supplies; the span does not grow by itself, so each
 * update needs a new SetTimestamp.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "engine/core/TimeSpan.h"

namespace vexmo::ui {

// How long ago something happened.
class TimeElapsedText : public Component {
 public:
  void SetTimestamp(TimeSpan elapsedTime, const Colour& color);
  void UpdateTime();

  static constexpr auto Fields() { return FieldTable(Optional("text", &TimeElapsedText::_textField)); }

 private:
  Ref<Text> _textField;
  TimeSpan _elapsedTime;
};

}  // namespace vexmo::ui
