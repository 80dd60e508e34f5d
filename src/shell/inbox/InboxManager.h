#pragma once

#include "engine/objects/ComponentClass.h"
#include "shell/inbox/InboxConfig.h"

namespace vexmo::shell {

// Knows which messages stand in the player's inbox now.
class InboxManager : public Component {
 public:
  static InboxManager* Instance();  // none outside the game scene

  // The oldest first. Of the forced ones, only those that haven't been read.
  std::vector<InboxMessageData> GetActiveMessages(bool forcedOnly) const;
  int GetUnreadMessagesAmount() const;

  void TryShowFirstUnreadMessage() const;
  static void Show(std::vector<InboxMessageData> messages);

  void Awake() override;

 private:
  void TryInit();

  std::optional<std::vector<InboxMessageData>> _messages;  // none before the settings are known
};

}  // namespace vexmo::shell
