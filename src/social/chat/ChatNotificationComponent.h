#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::social {

// The number of unread messages: the template "ChatBadge".
class ChatNotificationComponent : public Component {
 public:
  void Init(int amount, bool chatIsEnabled);

  static constexpr auto Fields() { return FieldTable(Field("text", &ChatNotificationComponent::_text)); }

 private:
  Ref<Text> _text;
};

}  // namespace vexmo::social
