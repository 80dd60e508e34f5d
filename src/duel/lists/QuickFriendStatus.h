#pragma once

#include <vector>

#include "multiplayer/rooms/IRoom.h"

namespace vexmo::duel {

// What the player has going with one friend.
class QuickFriendStatus {
 public:
  QuickFriendStatus(std::vector<multiplayer::RoomPtr> classicRooms, int64_t friendUserId);

  bool IsRemoved() const;
  bool HasReceivedInviteFromUser() const;
  bool HasSentInviteToUser() const;
  bool HasAnyPlayableClassicRoomWithUser() const;

 private:
  std::vector<multiplayer::RoomPtr> _rooms;
};

}  // namespace vexmo::duel
