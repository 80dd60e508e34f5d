#include "party/rewards/ClaimedRooms.h"

#include "account/state/PersistedState.h"
#include "multiplayer/backends/EventRoomView.h"

namespace vexmo::party {

bool HasClaimedRoom(const multiplayer::EventRoomView* room) {
  if (!room) Log::Error("Tried to ask reward claimed on a room that was null");
  return !room || Assets::Named<account::VexmoPersistedUserState>("PrivateState")
                      .PartyRoomsClaimed()
                      .HasClaimed(room->GetRoomId());
}

}  // namespace vexmo::party
