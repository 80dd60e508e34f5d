#pragma once

#include <string>
#include <vector>

#include "multiplayer/rooms/IRoom.h"

namespace vexmo::multiplayer {

struct MatchmakingResult {
  std::string Status;
  std::string RoomId;  // empty when there is no room
  std::string MatchId;
  std::vector<RoomPtr> UpdatedRooms;

  RoomPtr GetMatchedRoom() const;  // the updated room of RoomId; throws when the server left it out
};

}  // namespace vexmo::multiplayer
