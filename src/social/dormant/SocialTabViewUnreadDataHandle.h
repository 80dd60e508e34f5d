#pragma once

#include "services/bus/Broadcaster.h"
#include "social/dormant/Messages.h"
#include "ui/views/IUnreadDataHandle.h"

namespace vexmo::social {

// The badge of the social tab: a dormant friend waits to be suggested.
class SocialTabViewUnreadDataHandle : public ui::IUnreadDataHandle {
 public:
  SocialTabViewUnreadDataHandle();

  std::string GetUnread() const override;
  void Dispose() override;

 private:
  void OnPopupSeen(const HasSeenChurnedFriendPopup&);
  void OnFriendsUpdated() { OnUpdated(); }

  bool _isPopupSeen = false;
};

}  // namespace vexmo::social
