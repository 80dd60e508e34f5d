#pragma once

#include "ui/views/IUnreadDataHandle.h"

namespace vexmo::shell {

// The badge of the home page's tab: how many duels wait for the player.
class HomeViewUnreadDataHandle : public ui::IUnreadDataHandle {
 public:
  std::string GetUnread() const override;
};

}  // namespace vexmo::shell
