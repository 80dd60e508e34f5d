#pragma once

namespace vexmo::multiplayer {
class EventRoomView;
}

namespace vexmo::party {

// Whether the player has the reward of this party's or event's room. Without a room there is nothing to claim.
bool HasClaimedRoom(const multiplayer::EventRoomView* room);

}  // namespace vexmo::party
