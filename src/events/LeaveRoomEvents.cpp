/*
 * Leaves the connected event rooms in which the local player's own state says claimed. A room
 * without a local player is kept.
 */
#include "engine/objects/ComponentClass.h"
#include "events/LeaveRoom.h"
#include "events/model/EventBackend.h"

namespace vexmo::events {

namespace {

class LeaveRoomEvents : public LeaveRoom {
  void RoomsReceived() override {
    for (const auto& room : EventBackend().GetConnectedRooms())
      if (const auto player = room->GetLocalPlayer(); player && player->State.Claimed) room->Leave();
  }
};

}  // namespace

const Register<LeaveRoomEvents> registered;

}  // namespace vexmo::events
