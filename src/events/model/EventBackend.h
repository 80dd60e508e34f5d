#pragma once

#include "events/model/EventRoom.h"

namespace vexmo::events {

class EventData;

// Finds and joins event rooms. It holds nothing of its own, so one is made where it is needed, while there is a hub.
class EventBackend : public multiplayer::HappeningsBackend<EventPlayerState, EventRoom, EventPayload> {
 public:
  EventBackend() : HappeningsBackend(*multiplayer::MultiplayerMethods::Instance()) {}

  std::vector<std::shared_ptr<EventRoom>> GetConnectedRooms() const;
  bool UpdateRoom(EventData& event) const;  // with the latest refresh; false when the player has left it
  static Promise<std::shared_ptr<EventRoom>> JoinEvent(const EventData& event);
  static std::optional<std::string> GetLeague(const EventData& event);
};

}  // namespace vexmo::events
