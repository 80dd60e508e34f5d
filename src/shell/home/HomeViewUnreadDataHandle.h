#pragma once

#include "multiplayer/game/Messages.h"
#include "ui/views/IUnreadDataHandle.h"

namespace vexmo::shell {

// The badge of the home page's tab: how many duels wait for the player.
class HomeViewUnreadDataHandle : public ui::IUnreadDataHandle {
 public:
  HomeViewUnreadDataHandle();

  std::string GetUnread() const override;
  void Dispose() override;

 private:
  void OnRefresh(const multiplayer::RefreshRoomsCompleted&) { OnUpdated(); }
};

}  // namespace vexmo::shell
