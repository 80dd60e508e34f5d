#pragma once

#include "multiplayer/engine/MutableMultiplayerGameState.h"
#include "multiplayer/rooms/IRoom.h"

namespace vexmo::multiplayer {

// A copy of a room on which a prediction works. Its two time stamps are 0: the server hasn't seen it.
class MutableRoom : public IRoom {
 public:
  explicit MutableRoom(const IRoom& room);  // throws when the room has no state
  MutableRoom(const MutableRoom& room) : MutableRoom(static_cast<const IRoom&>(room)) {}

  GameStatePtr GameState() const override { return _state; }
  MutableMultiplayerGameState& MutableGameState() { return *_state; }

 private:
  std::shared_ptr<MutableMultiplayerGameState> _state;
};

}  // namespace vexmo::multiplayer
