/*
 * Looks the room's id up among the player's recorded claims; a null room is logged and counts as
 * claimed.
 */
#include "party/rewards/ClaimedRooms.h"

#include "account/LocalPlayer.h"
#include "multiplayer/backends/EventRoomView.h"

namespace vexmo::party {

bool HasClaimedRoom(const multiplayer::EventRoomView* room) {
  if (!room) Log::Error("Tried to ask reward claimed on a room that was null");
  return !room || account::PrivateState().PartyRoomsClaimed().HasClaimed(room->GetRoomId());
}

}  // namespace vexmo::party
