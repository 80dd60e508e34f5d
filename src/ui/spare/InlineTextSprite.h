#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::ui {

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
