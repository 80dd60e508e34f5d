/*
 * Declares a button that is tied to a room by its id, not by a pointer, so each use looks the room
 * up afresh and copes with one that has gone.
 */
#pragma once

#include "economy/levels/UnlockableFeatureLock.h"
#include "social/chat/ChatNotificationComponent.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::backend {
// Named only as the target of a shared pointer, so its header isn't needed here.
class ChatThread;
}

namespace vexmo::duel {

// Opens a duel's chat and counts its unread messages: the template "ChatButton".
class ChatButton : public Component {
 public:
  Event<> onClick;  // the chat has been opened

  // Can be called again to move the button to another room.
  void Init(const std::string& roomId);

  void Awake() override;
  void OnEnable() override;

  static constexpr auto Fields() {
    return FieldTable(Field("button", &ChatButton::_button), Field("notification", &ChatButton::_notification),
                      Field("lock", &ChatButton::_featureLock));
  }

 private:
  void OpenChat();
  void OnChatHidden();
  void OnNewChatThreadCreated(const std::shared_ptr<backend::ChatThread>& thread);
  void RefreshBadge();
  void SetSpokenLabel(bool hasUnreadMessages);

  Ref<ui::VXButton> _button;
  Ref<social::ChatNotificationComponent> _notification;
  Ref<economy::UnlockableFeatureLock> _featureLock;
  std::string _roomId;
  // True from opening the chat until the badge has been cleared.
  bool _chatViewOpened = false;
};

}  // namespace vexmo::duel
