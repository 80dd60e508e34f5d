#pragma once

#include "engine/canvas/Text.h"
#include "engine/core/TimeSpan.h"
#include "engine/input/PointerHandlers.h"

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

// The version of the game and its server. Three quick taps raise an error, to see that it is reported.
class AppVersionText : public Component, public PointerDownHandler {
 public:
  void Start() override;
  void OnPointerDown(const PointerEvent&) override;

  static constexpr auto Fields() { return FieldTable(); }

 private:
  int _taps = 0;
  double _lastTap = 0;
};

enum class InlineSpritePosition { Start, End };
constexpr auto Enumerators(InlineSpritePosition) {
  return std::to_array<std::pair<std::string_view, InlineSpritePosition>>(
      {{"start", InlineSpritePosition::Start}, {"end", InlineSpritePosition::End}});
}

// Puts a picture before or behind a text that others write.
class InlineTextSprite : public Component {
 public:
  void AddSprite();  // once the frame is over, however often it is called before

  void OnDisable() override { _addingSprite = false; }
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using S = InlineTextSprite;
    return FieldTable(Field("text", &S::_text), Field("position", &S::_position), Field("sprite", &S::_spriteRef));
  }

 private:
  Routine InsertSprite();

  Ref<Text> _text;
  InlineSpritePosition _position = InlineSpritePosition::Start;
  std::string _spriteRef = "<sprite=0>";
  bool _addingSprite = false;
};

}  // namespace vexmo::ui
