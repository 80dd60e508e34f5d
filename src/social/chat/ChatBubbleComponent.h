/*
 * Declares the bubble that both sides of a chat use: a text, a time and a background, coloured by
 * the caller. Init fills and fits it, after which Resizer() can be asked for the height that the
 * cell needs.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/fitting/ResizeChatCellWithText.h"

namespace vexmo::social {

class ChatBubbleComponent : public Component {
 public:
  void Init(const std::string& message, DateTime messageTime, const Colour& backgroundColor, const Colour& textColor);
  ui::ResizeChatCellWithText& Resizer() const { return *_resizer; }

  static constexpr auto Fields() {
    using B = ChatBubbleComponent;
    return FieldTable(Field("message", &B::_messageText), Field("time", &B::_timeText),
                      Field("background", &B::_messageBackground), Field("resizer", &B::_resizer));
  }

 private:
  Ref<Text> _messageText, _timeText;
  Ref<Image> _messageBackground;
  Ref<ui::ResizeChatCellWithText> _resizer;
};

}  // namespace vexmo::social
