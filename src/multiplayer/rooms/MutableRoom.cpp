/*
 * Copies a room's fields and builds a separate mutable state from its state, so that GameState and
 * MutableGameState show one and the same object.
 */
#include "multiplayer/rooms/MutableRoom.h"

namespace vexmo::multiplayer {

MutableRoom::MutableRoom(const IRoom& room)
    : IRoom(room), _state(std::make_shared<MutableMultiplayerGameState>(room.RequireGameState())) {
  GameStateUpdatedTimestamp = 0;
  LatestCommandInvocationTimestamp = 0;
}

}  // namespace vexmo::multiplayer
