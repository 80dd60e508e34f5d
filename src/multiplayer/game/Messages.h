#pragma once

#include <string>

#include "services/bus/Courier.h"

namespace vexmo::multiplayer {

struct RefreshRoomsStarted : services::IBroadcasterMessage {};

struct RefreshRoomsFailed : services::IBroadcasterMessage {};

// The current rooms have changed, by a refresh or in any other way.
struct RefreshRoomsCompleted : services::IBroadcasterMessage {
  std::string ToString() const { return "[RefreshCompleted]"; }
};

// The server refused the commands for a room.
struct EngineCommandError : services::IBroadcasterMessage {
  std::string RoomId;
  std::string Message;

  std::string ToString() const { return "[EngineError] " + RoomId + " " + Message; }
};

// The home screen is up.
struct GameStartCompleted : services::IBroadcasterMessage {
  std::string ToString() const { return "[GameStartCompleted]"; }
};

}  // namespace vexmo::multiplayer
