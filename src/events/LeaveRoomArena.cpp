/*
 * Leaves each connected party room whose id the player's saved state lists as claimed. The base
 * class decides when this runs. The state comes in through the "userState" field and has to be set
 * before the first room is looked at.
 */
#include "account/state/PersistedState.h"
#include "events/LeaveRoom.h"
#include "party/model/PartyEventBackend.h"

namespace vexmo::events {

namespace {

class LeaveRoomArena : public LeaveRoom {
 public:
  static constexpr auto Fields() { return FieldTable(Field("userState", &LeaveRoomArena::_userState)); }

 private:
  void RoomsReceived() override {
    for (const auto& room : party::PartyEventBackend().GetConnectedRooms())
      if (_userState->PartyRoomsClaimed().HasClaimed(room->GetRoomId())) room->Leave();
  }

  Ref<account::VexmoPersistedUserState> _userState;
};

}  // namespace

const Register<LeaveRoomArena> registered;

}  // namespace vexmo::events
