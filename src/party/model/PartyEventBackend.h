#pragma once

#include "party/model/PartyModeRoom.h"

namespace vexmo::party {

class PartyEventData;

// Finds and joins party rooms. It holds nothing of its own, so one is made where it is needed, while there is a hub.
class PartyEventBackend
    : public multiplayer::HappeningsBackend<PartyPlayerState, PartyModeRoom, PartyModeQuestionPayload> {
 public:
  PartyEventBackend() : HappeningsBackend(*multiplayer::MultiplayerMethods::Instance()) {}

  using Rooms = std::vector<std::shared_ptr<PartyModeRoom>>;

  Rooms GetConnectedRooms() const;
  static std::shared_ptr<PartyModeRoom> FindRoom(const PartyEventData& event, const Rooms& rooms);  // or none
  void UpdateRoom(PartyEventData& event) const;  // with the latest refresh, also one that another device has joined
  // Without a time limit. The caller gives the room to the event.
  Promise<std::shared_ptr<PartyModeRoom>> JoinParty(const PartyEventData& event);
};

}  // namespace vexmo::party
