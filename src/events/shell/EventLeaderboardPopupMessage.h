/*
 * Declares a component that shows a list of messages one after another and tells listeners when
 * the speech has appeared and when it has gone. ShowMessage is the way in, and Speak the coroutine
 * behind it.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

struct EventLeaderboardPopupMessageStrings {
  std::vector<std::string> Messages;
};

// The mascot says a few things, one at each tap.
class EventLeaderboardPopupMessage : public Component {
 public:
  // Each is raised once per speech, not per message. A speech cut short by another ShowMessage
  // does not reach OnMessageHidden.
  Event<> OnMessageShown, OnMessageHidden;

  void ShowMessage(EventLeaderboardPopupMessageStrings strings);
  void Awake() override;

  static constexpr auto Fields() {
    using M = EventLeaderboardPopupMessage;
    return FieldTable(Field("closeButton", &M::_closeButton), Field("message", &M::_message),
                      Field("speechBubble", &M::_speechBubble), Field("mascot", &M::_mascot),
                      Field("group", &M::_canvasGroup));
  }

 private:
  // Takes the list by value, as the coroutine goes on after ShowMessage has returned and needs
  // strings of its own.
  Routine Speak(std::vector<std::string> messages);
  Tween MoveInAvatarAndSpeechBubble(float mascotX, float bubbleX);

  Ref<ui::VXButton> _closeButton;
  Ref<Text> _message;
  Ref<GameObject> _speechBubble, _mascot;
  Ref<CanvasGroup> _canvasGroup;
  bool _isTapped = false;
};

}  // namespace vexmo::events
