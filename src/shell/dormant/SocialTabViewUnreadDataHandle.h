#pragma once

#include "services/bus/Broadcaster.h"
#include "shell/dormant/Messages.h"
#include "ui/views/IUnreadDataHandle.h"

namespace vexmo::shell {

// The badge of the social tab: a dormant friend waits to be suggested.
class SocialTabViewUnreadDataHandle : public ui::IUnreadDataHandle {
 public:
  SocialTabViewUnreadDataHandle();

  std::string GetUnread() const override;
  void Dispose() override;

 private:
  void OnPopupSeen(const shell::HasSeenChurnedFriendPopup&);
  void OnFriendsUpdated() { OnUpdated(); }

  bool _isPopupSeen = false;
};

}  // namespace vexmo::shell
