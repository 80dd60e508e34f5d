#pragma once

#include "engine/objects/Component.h"
#include "multiplayer/game/Messages.h"

namespace vexmo::events {

// A room whose reward is claimed would only weigh on every refresh.
class LeaveRoom : public Component {
 public:
  void Start() override;

 protected:
  virtual void RoomsReceived() = 0;

 private:
  void OnRefresh(const multiplayer::RefreshRoomsCompleted&);
};

}  // namespace vexmo::events
