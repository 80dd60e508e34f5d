/*
 * Completes the server's partial answers with what the device has kept, and keeps the result. The
 * Describe methods tell the server which versions are here. MergeRefreshAnswer then fills the gaps
 * of each changed room, stores the answer and drops rooms that are no longer in it.
 * MergeCommandAnswer does the same for a single room, but throws where a refresh leaves the room
 * out.
 */
#include "multiplayer/client/RoomCache.h"

#include <map>
#include <set>
#include <unordered_map>

#include "engine/core/Guarded.h"
#include "multiplayer/client/MultiplayerRefreshResponseCacheSerializer.h"
#include "multiplayer/rooms/MultiplayerGameStateUtils.h"

namespace vexmo::multiplayer {

using namespace connector;
using Serializer = MultiplayerRefreshResponseCacheSerializer;

namespace {

// Names the current participants with their timestamps; those in participantHistory aren't listed.
RoomCache::Entry Describe(const MultiplayerRoom& room) {
  RoomCache::Entry entry;
  entry.roomId = room.id;
  entry.cacheKey = room.cacheKey;
  entry.cacheTimestamp = room.cacheTimestamp;
  for (const auto& participant : room.participants.Items())
    entry.cachedParticipants.push_back({participant.userId, participant.timestamp});
  entry.gameDataCacheTimestamps = {room.gameStateUpdatedTimestamp, room.latestCommandInvocationTimestamp};
  return entry;
}

// An empty status counts as OK.
bool IsFresh(const Response& answer) { return answer.status.empty() || answer.status == "OK"; }

// The server leaves out those who haven't changed.
void PutBackParticipants(const MultiplayerRoom& cached, MultiplayerRoom& room) {
  // The history counts as named too, or someone who has left would come back as present. With 1, 2
  // and 3 cached, and an answer that has 2 present and 3 in the history, only 1 is put back.
  std::set<int64_t> named;
  for (const auto* list : {&room.participants, &room.participantHistory})
    for (const auto& participant : list->Items()) named.insert(participant.userId);
  if (!room.participants) room.participants.emplace();
  for (const auto& participant : cached.participants.Items())
    if (!named.contains(participant.userId)) room.participants->push_back(participant);
}

// Both are far beyond what a sound server lets players make.
constexpr size_t LargestRoom = 2 << 20;
constexpr int MostInvitesFromOne = 10;

// Adds up the text lengths of the game state and of present and former participants; metadata
// counts by its values, without the keys.
size_t SizeOf(const MultiplayerRoom& room) {
  size_t size = room.gameState && room.gameState->json ? room.gameState->json->size() : 0;
  for (const auto* list : {&room.participants, &room.participantHistory})
    for (const auto& each : list->Items()) {
      for (const auto* text : {&each.username, &each.avatarUrl, &each.publicReadState, &each.publicWriteState})
        size += text->value_or("").size();
      if (each.metadata)
        for (const auto& [key, value] : *each.metadata) size += value.value_or("").size();
    }
  return size;
}

// Throws when the state is broken: better here than in every screen that reads it.
void CompleteState(const MultiplayerRoom* cached, MultiplayerRoom& room) {
  // Merging comes first, so that loading works on the completed state. A room that isn't cached is
  // loaded as it came.
  if (cached) MultiplayerGameStateUtils::MergeRoomStates(*cached, room);
  MultiplayerGameStateUtils::LoadGameState(room);
}

}  // namespace

RoomCache::RoomCache(CorvelCache& cache) : _cache(cache) { Serializer::Register(cache); }

// The key is taken from a default Answer, so there is one entry, which each stored answer
// replaces.
std::shared_ptr<RoomCache::Answer> RoomCache::GetCachedRefreshResponse() const {
  return _cache.GetCacheEntry<Answer>(Answer().CacheIdentifier());
}

std::vector<RoomCache::Entry> RoomCache::DescribeRooms() const {
  std::vector<Entry> entries;
  for (const Record& room : GetCachedRefreshResponse()->GetAllRooms()) entries.push_back(Describe(*room));
  return entries;
}

std::optional<RoomCache::Entry> RoomCache::DescribeRoom(const std::string& roomId) const {
  for (const Record& room : GetCachedRefreshResponse()->GetAllRooms())
    if (room->id == roomId) return Describe(*room);
  return std::nullopt;
}

std::shared_ptr<RoomCache::Answer> RoomCache::MergeRefreshAnswer(Answer answer) {
  const auto former = GetCachedRefreshResponse();
  if (answer.IsCacheOk()) return former;

  std::unordered_map<std::string, const MultiplayerRoom*> cached;
  // Plain pointers will do, as former holds the rooms until this method ends.
  for (const Record& room : former->GetAllRooms()) cached.emplace(room->id, room.get());
  const auto merge = [&](Record& room) {
    // A room that isn't cached yet gets a null pointer here. Null rooms and those marked as cached
    // are skipped.
    if (room && !room->IsCacheOk()) MergeOrLeaveOut(room, cached[room->id]);
  };
  if (answer.receivedInvites) {
    std::map<int64_t, int> invites;
    std::erase_if(*answer.receivedInvites, [&](const MultiplayerReceivedInvite& invite) {
      // The count is raised before it is compared: of 12 invites from one player the first 10 stay
      // and the last 2 go. Invites without an inviter aren't counted.
      return invite.inviter && ++invites[invite.inviter->userId] > MostInvitesFromOne;
    });
  }
  if (answer.rooms) std::ranges::for_each(*answer.rooms, merge);
  if (answer.sentInvites) std::ranges::for_each(*answer.sentInvites, merge, &MultiplayerSentInvite::room);
  if (answer.receivedInvites) std::ranges::for_each(*answer.receivedInvites, merge, &MultiplayerReceivedInvite::room);

  const auto whole = std::make_shared<Answer>(std::move(answer));
  // Any other status goes back to the caller without touching what is kept.
  if (!IsFresh(*whole)) return whole;
  whole->ExtraCache(_cache);
  // The list holds only stubs, so a change inside a room is no reason to write it again.
  if (!Serializer::ListTheSame(*whole, *former)) _cache.PutCacheEntry(whole);
  ForgetRoomsOutside(*whole, *former);
  return whole;
}

void RoomCache::MergeOrLeaveOut(Record& room, const MultiplayerRoom* cached) {
  // Takes the room out of its slot and works on a copy. The slot is filled again only as the last
  // step, so a throw at any point before leaves it null.
  const auto merged = std::make_shared<MultiplayerRoom>(*std::exchange(room, nullptr));
  Guarded([&] { return "room " + merged->id; },
          [&] {
            // Checked before merging, so only what the server sent counts. The limit is 2,097,152,
            // and a room of just that size passes.
            if (SizeOf(*merged) > LargestRoom) throw std::runtime_error("it is too large");
            if (cached) PutBackParticipants(*cached, *merged);
            CompleteState(cached, *merged);
            room = merged;
          });
}

// With rooms a and b in former, and b and c in kept, the entry of a is cleared. Game states are
// kept by digest, so one stays as long as any kept room has it.
void RoomCache::ForgetRoomsOutside(const Answer& kept, const Answer& former) {
  std::set<std::string> ids, digests;
  for (const Record& room : kept.GetAllRooms()) {
    ids.insert(room->id);
    if (room->gameState) digests.insert(room->gameState->md5Hex);
  }
  for (const Record& room : former.GetAllRooms())
    if (!ids.contains(room->id)) _cache.ClearCacheEntry<MultiplayerRoom>(room->id);
  MultiplayerGameStateUtils::KeepOnly(digests);
}

RoomCache::Record RoomCache::MergeCommandAnswer(const MultiplayerRoom& answer) {
  const auto room = std::make_shared<MultiplayerRoom>(answer);
  try {
    CompleteState(_cache.GetCacheEntry<MultiplayerRoom>(room->id).get(), *room);
  } catch (...) {
    // Without the entry, a later answer isn't merged with the same kept room again.
    _cache.ClearCacheEntry<MultiplayerRoom>(room->id);
    throw;
  }
  return _cache.DoCache(room);
}

}  // namespace vexmo::multiplayer
