/*
 * Picks the room that a matchmaking answer names out of the rooms sent with it, or throws.
 */
#include "multiplayer/client/MatchmakingResult.h"

namespace vexmo::multiplayer {

RoomPtr MatchmakingResult::GetMatchedRoom() const {
  const auto found = std::ranges::find(UpdatedRooms, RoomId, &IRoom::Id);
  if (found == UpdatedRooms.end()) throw std::runtime_error("the answer doesn't hold its room " + RoomId);
  return *found;
}

}  // namespace vexmo::multiplayer
