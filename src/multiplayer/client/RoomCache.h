#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "connector/CorvelCache.h"
#include "connector/records/Multiplayer.h"

namespace vexmo::multiplayer {

// The last whole form of every room, kept on the device. Requests tell the server what is here, the server answers only
// what is new, and the answer is completed from here. A room that is kept is never changed, only replaced.
class RoomCache {
 public:
  using Record = std::shared_ptr<connector::MultiplayerRoom>;
  using Answer = connector::MultiplayerRefreshResponse;
  using Entry = connector::RoomCacheEntryMultiplayerRequest;

  explicit RoomCache(connector::CorvelCache& cache);

  std::shared_ptr<Answer> GetCachedRefreshResponse() const;
  std::vector<Entry> DescribeRooms() const;
  std::optional<Entry> DescribeRoom(const std::string& roomId) const;

  // The whole answer, which is kept. A broken or huge room is logged and left out, so that the next refresh gets it
  // whole.
  std::shared_ptr<Answer> MergeRefreshAnswer(Answer answer);
  // The whole room, which is kept; throws when it is broken.
  Record MergeCommandAnswer(const connector::MultiplayerRoom& answer);

 private:
  void MergeOrLeaveOut(Record& room, const connector::MultiplayerRoom* cached);
  void ForgetRoomsOutside(const Answer& kept, const Answer& former);

  connector::CorvelCache& _cache;
};

}  // namespace vexmo::multiplayer
