/*
 * Answers several questions about one friend from a single list of rooms. The constructor narrows
 * the list to that friend once, so the queries needn't check the opponent again. With no rooms
 * left, each query is false.
 */
#include "duel/lists/QuickFriendStatus.h"

#include "account/VexmoUserExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"

namespace vexmo::duel {

using multiplayer::RoomPtr;
// Filters its own vector, which later refreshes don't update, so build a new object for new rooms.
QuickFriendStatus::QuickFriendStatus(std::vector<RoomPtr> classicRooms, int64_t friendUserId)
    : _rooms(std::move(classicRooms)) {
  std::erase_if(_rooms, [&](const RoomPtr& room) { return !Duel::HasOpponent(*room, friendUserId); });
}

// Read off the opponent's name in the rooms; one such room is enough.
bool QuickFriendStatus::IsRemoved() const {
  return std::ranges::any_of(_rooms, [](const RoomPtr& room) {
    return account::VexmoUserExtensions::IsRemoved(Duel::GetOpponentName(*room));
  });
}

bool QuickFriendStatus::HasReceivedInviteFromUser() const {
  return std::ranges::any_of(_rooms, [](const RoomPtr& room) { return Duel::IsLocalUserReceivedInvite(*room); });
}

bool QuickFriendStatus::HasSentInviteToUser() const {
  return std::ranges::any_of(_rooms, [](const RoomPtr& room) { return Duel::IsLocalUserSentInvite(*room); });
}

bool QuickFriendStatus::HasAnyPlayableClassicRoomWithUser() const {
  return std::ranges::any_of(_rooms, [](const RoomPtr& room) { return Duel::CanBePlayed(*room); });
}

}  // namespace vexmo::duel
