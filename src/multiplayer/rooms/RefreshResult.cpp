/*
 * Turns the server's answer to a refresh into lists of rooms and invitations, and finds, replaces
 * and removes rooms in them by id. The constructor leaves out every entry whose room has no state,
 * so the methods read the Id of an element without asking whether it is null. To keep that so, the
 * room given to ReplaceRoom, PutRoom or PutRoomLast must not be null either; each of them reads
 * its Id at once.
 */
#include "multiplayer/rooms/RefreshResult.h"

#include "engine/core/Log.h"
#include "multiplayer/rooms/RoomFromCorvelConnector.h"

namespace vexmo::multiplayer {

namespace {

// None, with a warning that names what carried it, for a room without a state.
template <class Carrier>
RoomPtr ToRoom(const std::shared_ptr<connector::MultiplayerRoom>& record, const Carrier& carrier) {
  if (record && record->gameState) return std::make_shared<RoomFromCorvelConnector>(record);
  Log::Warning("Empty gameState: {}", carrier.ToString());
  return nullptr;
}

RoomParticipant ToPerson(const std::optional<connector::MultiplayerRoomParticipant>& sent) {
  return sent ? RoomParticipant(*sent) : RoomParticipant();
}

}  // namespace

RefreshResult::RefreshResult(const connector::MultiplayerRefreshResponse& answer) : Default(false) {
  // A null record is skipped here without a warning, because ToRoom needs a carrier to name. An
  // invitation is itself the carrier, so below a missing room is left to ToRoom, which warns.
  for (const auto& record : answer.rooms.Items())
    if (RoomPtr room = record ? ToRoom(record, *record) : nullptr) Rooms.push_back(std::move(room));
  for (const auto& invite : answer.receivedInvites.Items())
    if (RoomPtr room = ToRoom(invite.room, invite)) ReceivedInvites.push_back({room, ToPerson(invite.inviter)});
  for (const auto& invite : answer.sentInvites.Items())
    if (RoomPtr room = ToRoom(invite.room, invite)) SentInvites.push_back({room, ToPerson(invite.invitee)});
}

RoomPtr RefreshResult::GetRoom(const std::string& roomId) const {
  const auto found = std::ranges::find(Rooms, roomId, &IRoom::Id);
  return found == Rooms.end() ? nullptr : *found;
}

RoomPtr RefreshResult::FindRoom(const std::string& roomId) const {
  if (RoomPtr room = GetRoom(roomId)) return room;
  for (const auto& invite : SentInvites)
    if (invite.Room->Id == roomId) return invite.Room;
  for (const auto& invite : ReceivedInvites)
    if (invite.Room->Id == roomId) return invite.Room;
  return nullptr;
}

void RefreshResult::ReplaceRoom(const RoomPtr& room) {
  const auto replace = [&](RoomPtr& each) {
    if (each->Id == room->Id) each = room;
  };
  // The projections hand replace the Room inside each invitation, so the Invitee or Inviter beside
  // it stays as it was.
  std::ranges::for_each(Rooms, replace);
  std::ranges::for_each(SentInvites, replace, &SentInvite::Room);
  std::ranges::for_each(ReceivedInvites, replace, &ReceivedInvite::Room);
}

bool RefreshResult::PutRoom(RoomPtr room) {
  const auto found = std::ranges::find(Rooms, room->Id, &IRoom::Id);
  // Kept before emplace_back, which may move the list's storage and make found invalid. With rooms
  // a and b, putting b fills the second place and returns true; putting c gives a, b, c and
  // returns false.
  const bool wasThere = found != Rooms.end();
  (wasThere ? *found : Rooms.emplace_back()) = std::move(room);
  return wasThere;
}

void RefreshResult::PutRoomLast(RoomPtr room) {
  // The room parameter holds its own share of the room, so the id passed by reference lives on
  // even when the list's pointer to the same room is erased.
  RemoveRoom(room->Id);
  Rooms.push_back(std::move(room));
}

bool RefreshResult::RemoveRoom(const std::string& roomId) {
  // Erases from Rooms alone; an invitation to the same room stays.
  return std::erase_if(Rooms, [&](const RoomPtr& room) { return room->Id == roomId; }) > 0;
}

}  // namespace vexmo::multiplayer
