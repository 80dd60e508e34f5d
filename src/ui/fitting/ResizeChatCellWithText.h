#pragma once

#include "engine/canvas/Layout.h"
#include "engine/canvas/Text.h"

namespace vexmo::ui {

// Fits a chat bubble, and the row that holds it, to the message.
class ResizeChatCellWithText : public Component {
 public:
  // Whoever fills the bubble calls it too. It takes a few frames: how high a text is depends on how wide it got.
  void UpdateSize();
  void FitNow();  // all those steps at once
  float GetCellHeight() const { return _cellLayoutElement->MinSize.y; }

  void Update() override { UpdateSize(); }

  static constexpr auto Fields() {
    using R = ResizeChatCellWithText;
    return FieldTable(Field("cell", &R::_cellRectTransform), Field("cellLayout", &R::_cellLayoutElement),
                      Field("bubble", &R::_chatBubbleRectTransform), Field("text", &R::_text),
                      Field("margins", &R::_margins));
  }

 private:
  static constexpr float MaxCellHeight = 800;
  static constexpr float MinCellHeight = 140;
  static constexpr float MinChatBubbleWidth = 300;

  Ref<GameObject> _cellRectTransform;
  Ref<LayoutElement> _cellLayoutElement;
  Ref<GameObject> _chatBubbleRectTransform;
  Ref<Text> _text;
  Vector2 _margins;                         // by how much the bubble is larger than its text
  std::optional<std::string> _currentText;  // the one that fits
};

}  // namespace vexmo::ui
