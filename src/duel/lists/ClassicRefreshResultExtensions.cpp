/*
 * Gathers the duels from a refresh result, drops those not worth showing and answers questions
 * about the rest. Rooms and invitations are first merged into one list, which is then filtered and
 * kept in a process-wide cache. The specific queries narrow down a copy of that cached list.
 * Callers that need a hidden room too must ask for the unfiltered list, which bypasses the cache.
 */
#include "duel/lists/ClassicRefreshResultExtensions.h"

#include "duel/room/ClassicRoomExtensions.h"
#include "engine/core/Enumeration.h"
#include "engine/core/Guarded.h"
#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "services/time/CommonHelper.h"

namespace vexmo::duel {

using multiplayer::IRoom;
using multiplayer::RoomPtr;
using Lists = ClassicRefreshResultExtensions;

namespace {

struct FilteredCache {
  int64_t minute = 0;    // a duel's time may be up in the next one
  Lists::Source source;  // held, so that no other result can take its address
  Lists::Rooms rooms;
};

Lists::Rooms CollectDuels(const Lists::Source& source) {
  // A copy, so merging and erasing leave the source's own list as it was.
  Lists::Rooms rooms = source->Rooms;
  const auto add = [&rooms](const RoomPtr& room) {
    // A room may stand both in the list and in an invitation. Rooms A and B with an invitation to
    // B give A, B, not B twice.
    if (std::ranges::find(rooms, room->Id, &IRoom::Id) == rooms.end()) rooms.push_back(room);
  };
  for (const auto& invite : source->ReceivedInvites) add(invite.Room);
  for (const auto& invite : source->SentInvites) add(invite.Room);
  // Comes after the merge, so that invitations to other kinds of games go too.
  std::erase_if(rooms, [](const RoomPtr& room) { return !Lists::IsClassicGameType(room->GameType); });
  return rooms;
}

// Random and invite rooms are settled before the test for an opponent, so lacking one doesn't by
// itself hide them. Any status not named here hides the room.
bool IsWorthShowing(const IRoom& room) {
  using enum ClassicGameStatusEnum;
  const ClassicGameStatusEnum status = Duel::GetGameStatus(room);
  const auto isAlive = [&] {
    // A room idle for exactly the limit is already out.
    return Duel::CanBePlayed(room, status) && Duel::ElapsedTimeInMinutes(room) < DuelRules::IdleLimitMinutes;
  };
  // Idle time doesn't count against a room that is still unstarted.
  if (status == RandomUnstarted) return Duel::CanBePlayed(room, status);
  if (status == RandomWaiting) return isAlive();
  if (status == Invite) {
    if (Duel::CanBePlayed(room, status)) return true;
    Log::Warning("Not showing unplayable room {}", Duel::GetOpponentName(room));
    return false;
  }
  if (!Duel::HasOpponent(room)) {
    Log::Warning("Not showing room with missing opponent: {}, gameStatus = {}", room.Id, NameOf(status));
    return false;
  }
  // Ended duels show however old they are; only a running one must still be alive.
  return status == Finished || status == GiveUp || status == TimedOut || (status == OnGoing && isAlive());
}

template <class Test>
Lists::Rooms Where(const Lists::Source& source, const Test& isMeant) {
  // This is the caller's own copy, so erasing from it doesn't shrink the cached list.
  Lists::Rooms rooms = Lists::GetAllClassicRooms(source);
  std::erase_if(rooms, [&](const RoomPtr& room) { return !isMeant(*room); });
  return rooms;
}

RoomPtr FirstOf(const Lists::Rooms& rooms) { return rooms.empty() ? nullptr : rooms.front(); }

}  // namespace

// The cached list holds for one source within one minute; a change of either has it worked out
// again. The unfiltered list is collected anew on each call.
Lists::Rooms Lists::GetAllClassicRooms(const Source& source, bool filterOutBrokenRooms) {
  if (!source) return {};
  if (!filterOutBrokenRooms) return CollectDuels(source);
  auto& cache = ProcessWide<FilteredCache>();
  // Whole minutes: 119,999 ms gives 1 and 120,000 gives 2, so the list can be renewed after a
  // single millisecond or only after a full minute.
  const int64_t minute = services::CommonHelper::GetCurrentServerTime().EpochMilliseconds() / 60'000;
  if (cache.source != source || cache.minute != minute)
    cache = {minute, source, FilterOutBrokenRooms(CollectDuels(source))};
  return cache.rooms;
}

// An empty id finds nothing, even if a room had one. The result is also null without a source or a
// match.
RoomPtr Lists::TryGetClassicRoom(const Source& source, const std::string& roomId, bool filterOutBrokenRooms) {
  const Rooms rooms = GetAllClassicRooms(source, filterOutBrokenRooms);
  const auto found = std::ranges::find(rooms, roomId, &IRoom::Id);
  return roomId.empty() || found == rooms.end() ? nullptr : *found;
}

// Each room is judged in a guarded call of its own and is added only at the end of it, so one that
// fails midway is left out while the others go on.
Lists::Rooms Lists::FilterOutBrokenRooms(const Rooms& rooms) {
  Rooms shown;
  for (const RoomPtr& room : rooms)
    Guarded([&] { return "room " + room->Id; },
            [&] {
              Duel::IsRoundStarted(*room, 0);  // reads all answers: one that can't be read stops here, not in a list
              if (IsWorthShowing(*room)) shown.push_back(room);
            });
  return shown;
}

// Also lets go of the held source. A null source never reaches the cache, so the next real one
// differs from it and is worked out afresh.
void Lists::ClearFilteredCache() { ProcessWide<FilteredCache>() = {}; }

Lists::Rooms Lists::GetAllClassicPlayableRooms(const Source& source) {
  return Where(source, [](const IRoom& room) { return Duel::CanBePlayed(room); });
}

Lists::Rooms Lists::GetAllClassicFinishedRooms(const Source& source) {
  return Where(source, [](const IRoom& room) { return Duel::GetRoomStatus(room) == RoomStatusEnum::Finished; });
}

Lists::Rooms Lists::GetAllClassicRoomsWithOpponent(const Source& source, int64_t opponentId) {
  return Where(source, [&](const IRoom& room) { return Duel::HasOpponent(room, opponentId); });
}

RoomPtr Lists::GetAnyRandomUnstartedRoom(const Source& source) {
  return FirstOf(Where(
      source, [](const IRoom& room) { return Duel::GetGameStatus(room) == ClassicGameStatusEnum::RandomUnstarted; }));
}

// Both tests must hold for the same room; among several, the first in list order is taken.
RoomPtr Lists::GetAnyPlayableClassicRoomWithUser(const Source& source, int64_t userId) {
  return FirstOf(
      Where(source, [&](const IRoom& room) { return Duel::HasOpponent(room, userId) && Duel::CanBePlayed(room); }));
}

bool Lists::HasAnyPlayableClassicRoomWithUser(const Source& source, int64_t userId) {
  return GetAnyPlayableClassicRoomWithUser(source, userId) != nullptr;
}

// Looks only at shown rooms, so an invitation that was filtered out doesn't count as sent.
bool Lists::HasSentInviteToUser(const Source& source, int64_t userId) {
  return std::ranges::any_of(GetAllClassicRoomsWithOpponent(source, userId),
                             [](const RoomPtr& room) { return Duel::IsLocalUserSentInvite(*room); });
}

}  // namespace vexmo::duel
