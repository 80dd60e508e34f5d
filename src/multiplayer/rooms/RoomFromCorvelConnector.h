#pragma once

#include "connector/records/Multiplayer.h"
#include "multiplayer/rooms/IRoom.h"

namespace vexmo::multiplayer {

// A room as the server sent it. Its state is parsed when it is first read, and shared with rooms of the same digest.
class RoomFromCorvelConnector : public IRoom {
 public:
  explicit RoomFromCorvelConnector(std::shared_ptr<const connector::MultiplayerRoom> record);

  GameStatePtr GameState() const override;
  void Dispose() const { _state.reset(); }  // the next read loads the state again

 private:
  std::shared_ptr<const connector::MultiplayerRoom> _record;
  mutable GameStatePtr _state;
};

}  // namespace vexmo::multiplayer
