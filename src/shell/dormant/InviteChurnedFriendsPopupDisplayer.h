#pragma once

#include "engine/core/Function.h"

namespace vexmo::shell {

// Suggests a duel with a friend who has stopped playing, at most once in its life.
class InviteChurnedFriendsPopupDisplayer : public Owner {
 public:
  InviteChurnedFriendsPopupDisplayer();

  bool CanShow() const;
  void Show() const;  // nothing when no friend is left to suggest

 private:
  bool _hasSeenChurnedFriendPopup = false;
};

}  // namespace vexmo::shell
