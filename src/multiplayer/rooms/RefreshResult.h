#pragma once

#include <memory>
#include <string>
#include <vector>

#include "multiplayer/rooms/IRoom.h"

namespace vexmo::connector {
struct MultiplayerRefreshResponse;
}

namespace vexmo::multiplayer {

struct SentInvite {
  RoomPtr Room;
  RoomParticipant Invitee;
};

struct ReceivedInvite {
  RoomPtr Room;
  RoomParticipant Inviter;
};

// The player's rooms and invitations. It is shared as RefreshResultPtr: a change makes a copy, of the lists only, that
// replaces it.
struct RefreshResult {
  std::vector<RoomPtr> Rooms;
  std::vector<ReceivedInvite> ReceivedInvites;
  std::vector<SentInvite> SentInvites;
  bool Default = true;  // no answer of the server stands behind it

  RefreshResult() = default;
  explicit RefreshResult(const connector::MultiplayerRefreshResponse& answer);

  RoomPtr GetRoom(const std::string& roomId) const;   // of Rooms
  RoomPtr FindRoom(const std::string& roomId) const;  // of Rooms or of an invitation

  void ReplaceRoom(const RoomPtr& room);  // wherever one of its id stands
  // In the place of the room of its id, or else at the end; true when there was one.
  bool PutRoom(RoomPtr room);
  // At the end, wherever a room of its id stood.
  void PutRoomLast(RoomPtr room);
  bool RemoveRoom(const std::string& roomId);  // true when there was one
};

using RefreshResultPtr = std::shared_ptr<const RefreshResult>;

}  // namespace vexmo::multiplayer
