#include "server/rooms/RoomRecords.h"

#include <openssl/evp.h>

#include "engine/core/Encoding.h"
#include "server/accounts/Accounts.h"
#include "server/core/Tokens.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr size_t LargestDocument = 16 * 1024;  // many times what a player's has after years

std::string Md5Hex(std::string_view text) {
  std::string digest(16, '\0');
  EVP_Digest(text.data(), text.size(), reinterpret_cast<unsigned char*>(digest.data()), nullptr, EVP_md5(), nullptr);
  return ToHex(digest);
}

// A copy with stamps that the room has not reached is of another server's room.
bool IsEarlierForm(const RoomRecords::Copy& copy, const Room& room) {
  const GameDataCacheTimestamps& stamps = copy.gameDataCacheTimestamps;
  return copy.roomId == room.Id() && stamps.gameStateUpdatedTimestamp >= room.created &&
         stamps.gameStateUpdatedTimestamp <= room.updated;
}

std::string ChangesSince(const GameDataCacheTimestamps& stamps, const Room& room) {
  GameState changes = room.State();
  if (room.sharedChanged <= stamps.gameStateUpdatedTimestamp) {
    changes.dictionary = nullptr;
    changes.bytes.reset();
  }
  std::erase_if(changes.history,
                [&](const Invocation& each) { return each.time <= stamps.latestCommandInvocationTimestamp; });
  std::erase_if(changes.players, [&](const PlayerState& each) {
    return room.SeatOf(each.userId)->stateChanged <= stamps.gameStateUpdatedTimestamp;
  });
  return changes.Text(room.State().history.size());
}

// A room of fifty has one from each, and the client refuses a list that is too large.
OptionalText UnlessLarge(OptionalText document) {
  if (document && document->size() > LargestDocument) document.reset();
  return document;
}

}  // namespace

// Its stamp comes from the record itself, so nobody who changes a name or a document has to think of rooms.
const MultiplayerRoomParticipant& RoomRecords::Participant(int64_t userId) {
  const auto [known, isNew] = _participants.try_emplace(userId);
  MultiplayerRoomParticipant& participant = known->second;
  if (!isNew) return participant;
  const User user = UserOf(_call, userId);
  const auto avatarCode = _call.database.Value<std::string>("select avatar_code from players where user = ?", userId);
  const std::vector<KeyValue> metadata{{"username", user.username}, {"avatarCode", avatarCode.value_or("")}};
  participant = {userId,
                 user.username,
                 user.userNameForTag,
                 user.userNameDigitTag,
                 user.avatarId,
                 user.applicationAvatarUrl,
                 user.publicClientReadState,
                 UnlessLarge(user.publicClientReadWriteState),
                 std::make_shared<const std::vector<KeyValue>>(metadata)};
  participant.timestamp = std::stoll(HashOf(ToText(participant)).substr(0, 12), nullptr, 16);
  return participant;
}

std::string RoomRecords::VersionOf(const Room& room) {
  uint64_t faces = 0;
  for (const Seat& seat : room.seats) faces = faces * 31 + uint64_t(Participant(seat.userId).timestamp);
  return fmt::format("{}-{:x}", room.updated, faces);
}

RoomRecords::Record RoomRecords::ForAnswer(const Room& room, const Copy* copy) {
  constexpr std::array statusNames{"open", "closed", "finished"};
  auto record = std::make_shared<MultiplayerRoom>();
  record->status = "OK";
  record->cacheKey = record->id = room.Id();
  record->cacheTimestamp = VersionOf(room);
  record->type = room.templateName;
  record->roomStatus = statusNames.at(size_t(room.status));
  record->visibility = "private";
  record->createdInUtc = room.created;
  record->lastUpdatedInUtc = record->gameStateUpdatedTimestamp = room.updated;
  record->latestCommandInvocationTimestamp = room.lastInvocation;
  record->gameId = fmt::format("g{}", room.number);
  record->gameType = room.gameType;

  // An invitee stands in the history, where the client finds a name and a face before they have joined.
  record->participants.emplace();
  record->participantHistory.emplace();
  for (const Seat& seat : room.seats)
    (seat.role == Seat::Role::Seated ? record->participants : record->participantHistory)
        ->push_back(Participant(seat.userId));

  const std::string whole = room.StoredState();
  const bool isDelta = copy && IsEarlierForm(*copy, room);
  record->gameState = {isDelta ? ChangesSince(copy->gameDataCacheTimestamps, room) : whole, Md5Hex(whole)};
  return record;
}

RoomRecords::Record RoomRecords::ForRefresh(const Room& room, const Copy* copy) {
  if (!copy) return ForAnswer(room);
  if (copy->cacheTimestamp == VersionOf(room)) {
    auto confirmation = std::make_shared<MultiplayerRoom>();
    confirmation->status = "CACHE_OK";
    confirmation->cacheKey = confirmation->id = room.Id();
    confirmation->cacheTimestamp = copy->cacheTimestamp;
    return confirmation;
  }
  // The client puts those that it has behind those that it is sent, so only the last ones can be left out.
  const Record record = ForAnswer(room, copy);
  const auto isKnown = [&](const MultiplayerRoomParticipant& participant) {
    return std::ranges::any_of(copy->cachedParticipants, [&](const UserIdTimeStampPair& each) {
      return each.userId == participant.userId && each.timestamp == participant.timestamp;
    });
  };
  while (!record->participants->empty() && isKnown(record->participants->back())) record->participants->pop_back();
  return record;
}

}  // namespace vexmo::server
