#pragma once

#include "server/rooms/Room.h"

namespace vexmo::server {

// Writes the stored rooms of one answer as the client reads them, leaving out what its copy of each has already.
class RoomRecords {
 public:
  using Copy = connector::RoomCacheEntryMultiplayerRequest;
  using Record = std::shared_ptr<connector::MultiplayerRoom>;

  explicit RoomRecords(Call& call) : _call(call) {}

  // With all of its participants: the client merges those in a refresh alone.
  Record ForAnswer(const Room& room, const Copy* copy = nullptr);
  Record ForRefresh(const Room& room, const Copy* copy);
  const connector::MultiplayerRoomParticipant& Participant(int64_t userId);

 private:
  std::string VersionOf(const Room& room);

  Call& _call;
  std::map<int64_t, connector::MultiplayerRoomParticipant> _participants;
};

}  // namespace vexmo::server
