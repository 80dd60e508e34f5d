/*
 * Fills a bubble with its text, time and colours. The fitting comes last, so that the size follows
 * the new text and not what a reused cell showed before.
 */
#include "social/chat/ChatBubbleComponent.h"

#include "engine/core/Culture.h"

namespace vexmo::social {

void ChatBubbleComponent::Init(const std::string& message, DateTime messageTime, const Colour& backgroundColor,
                               const Colour& textColor) {
  _messageText->Content = message;
  _messageText->SetColour(textColor);
  _timeText->Content = Culture::ShortTime(messageTime.ToLocal());
  _timeText->SetColour(textColor);
  _messageBackground->SetColour(backgroundColor);
  _resizer->FitNow();
}

const Register<ChatBubbleComponent> registered;

}  // namespace vexmo::social
