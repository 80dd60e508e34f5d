/*
 * Compares room participants, writes the multiplayer records as log text and passes the rooms of a
 * refresh through the cache. ExtraCache changes the refresh in place: each room becomes what
 * DoCache returns, and entries left without one go. GetAllRooms reads the lists as they are at
 * that moment, so before ExtraCache it can give null rooms, or rooms with little more than an id.
 */
#include "connector/records/Multiplayer.h"

#include "connector/CorvelCache.h"

namespace vexmo::connector {

bool operator==(const MultiplayerRoomParticipant& a, const MultiplayerRoomParticipant& b) {
  const auto compared = [](const MultiplayerRoomParticipant& each) {
    // The tuple holds references into a and b, so nothing is copied. A new field counts in the
    // comparison only once it is added here.
    return std::tie(each.userId, each.username, each.usernameForTag, each.usernameDigitTag, each.avatarId,
                    each.avatarUrl, each.publicReadState, each.publicWriteState, each.metadata);
  };
  return compared(a) == compared(b);
}

std::string MultiplayerRoomParticipant::ToString() const {
  return fmt::format("[MultiplayerRoomParticipant] userId:{} userName:{}", userId, username.value_or(""));
}

std::string MultiplayerGameState::ToString() const {
  return fmt::format("[MultiplayerGameState] json:{} md5Hex:{}", json.value_or(""), md5Hex);
}

std::string MultiplayerRoom::ToString() const {
  return fmt::format("[MultiplayerRoom] id:{} type:{} roomStatus:{} participants:{}, gameState:{}", id, type,
                     roomStatus, participants ? std::to_string(participants->size()) : "NULL",
                     gameState ? gameState->ToString() : "NULL");
}

std::string MultiplayerReceivedInvite::ToString() const {
  return fmt::format("[MultiplayerReceivedInvite] inviter:{}, room:{}", inviter ? inviter->ToString() : "",
                     room ? room->ToString() : "");
}

std::string MultiplayerSentInvite::ToString() const {
  return fmt::format("[MultiplayerSentInvite] invitee:{} room:{} ", invitee ? invitee->ToString() : "",
                     room ? room->ToString() : "");
}

// A room that the client should have and hasn't is left out.
void MultiplayerRefreshResponse::ExtraCache(CorvelCache& cache) {
  // The test also writes: it stores the cached room back into the entry, while a null room skips
  // DoCache and counts as lost.
  const auto isLost = [&cache](std::shared_ptr<MultiplayerRoom>& room) {
    if (room) room = cache.DoCache(room);
    return !room;
  };
  if (rooms) std::erase_if(*rooms, isLost);
  if (receivedInvites) std::erase_if(*receivedInvites, [&](auto& invite) { return isLost(invite.room); });
  if (sentInvites) std::erase_if(*sentInvites, [&](auto& invite) { return isLost(invite.room); });
}

std::vector<std::shared_ptr<MultiplayerRoom>> MultiplayerRefreshResponse::GetAllRooms() const {
  // A copy, so appending leaves rooms alone. A room found in two lists comes twice.
  auto all = rooms.Items();
  for (const auto& invite : sentInvites.Items()) all.push_back(invite.room);
  for (const auto& invite : receivedInvites.Items()) all.push_back(invite.room);
  return all;
}

std::string UserIdTimeStampPair::ToString() const {
  return fmt::format("userId: {}, timestamp: {}", userId, timestamp);
}

}  // namespace vexmo::connector
