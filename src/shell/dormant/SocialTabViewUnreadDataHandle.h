#pragma once

#include "services/bus/Broadcaster.h"
#include "shell/dormant/Messages.h"
#include "ui/views/IUnreadDataHandle.h"

namespace vexmo::shell {

// The badge of the social tab: a dormant friend waits to be suggested.
class SocialTabViewUnreadDataHandle : public ui::IUnreadDataHandle {
 public:
  SocialTabViewUnreadDataHandle() {
    services::Broadcaster::Subscribe<HasSeenChurnedFriendPopup>().Do(
        {this, [this](const HasSeenChurnedFriendPopup&) { _isPopupSeen = true; }});
  }

  std::string GetUnread() const override;

 private:
  bool _isPopupSeen = false;
};

}  // namespace vexmo::shell
