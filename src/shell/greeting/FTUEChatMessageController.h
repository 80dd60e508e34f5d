#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Tween.h"
#include "shell/greeting/FTUEMessages.h"

namespace vexmo::shell {

// The host and the bubble in which it speaks, letter by letter.
class FTUEChatMessageController : public Component {
 public:
  void AnimateInAvatarAndShowMessage(const FTUEChatMessage& message, Action<> onShown);
  void SetText(const FTUEChatMessage& message, Action<> onShown, bool bobsHead);
  void KillAnimation();  // nobody hears any more that the message has been shown

  static constexpr auto Fields() {
    using C = FTUEChatMessageController;
    return FieldTable(Field("avatar", &C::_avatar), Field("bubble", &C::_bubble), Field("text", &C::_text),
                      Field("charAnimDuration", &C::_charAnimDuration));
  }

 private:
  Routine Enter(std::string text, Action<> onShown);
  Routine Speak(std::string text, Action<> onShown);

  Ref<GameObject> _avatar, _bubble;
  Ref<Text> _text;
  double _charAnimDuration = 0.02;
};

}  // namespace vexmo::shell
