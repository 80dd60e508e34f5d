#pragma once

#include "services/seams/Seam.h"

namespace vexmo::ui {

// The game's messages to its player.
class Inbox {
 public:
  virtual ~Inbox() = default;
  virtual bool HasUnreadMessages() const = 0;
  virtual int GetUnreadMessagesAmount() const = 0;
  virtual void TryShowFirstUnreadMessage() = 0;
};

}  // namespace vexmo::ui
