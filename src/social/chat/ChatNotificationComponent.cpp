/*
 * Shows the unread count up to 99, so 250 reads 99; at 0 or with chat disabled the badge hides.
 */
#include "social/chat/ChatNotificationComponent.h"

namespace vexmo::social {

void ChatNotificationComponent::Init(int amount, bool chatIsEnabled) {
  const int shown = chatIsEnabled ? std::clamp(amount, 0, 99) : 0;
  _text->Content = std::to_string(shown);
  Object().SetActive(shown > 0);
}

const Register<ChatNotificationComponent> registered;

}  // namespace vexmo::social
