#pragma once

#include "engine/objects/ComponentClass.h"
#include "shell/inbox/InboxConfig.h"

namespace vexmo::shell {

// Puts the messages that nobody should miss in front of the player, one at a time and each once.
class ForcedInboxDisplayer : public Component {
 public:
  // A message waits for its picture: `askAgain` then gets -1 when that has come.
  void TryShowForcedPopup(const Action<int>& askAgain);
  static std::optional<InboxConfig> GetConfig() { return InboxConfig::TryGet(); }

 private:
  std::set<std::string> _missingPictures;  // their messages do without
};

}  // namespace vexmo::shell
