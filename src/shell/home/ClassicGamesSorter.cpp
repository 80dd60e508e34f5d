/*
 * Turns a refresh result into the sections of the home list. Sort carries over the entries of
 * rooms it knows and has Read classify the others, then leaves out dismissed and expired duels,
 * orders the sections and marks which duels count as unread. The entries kept are those of the
 * latest result, so each call depends on the one before.
 */
#include "shell/home/ClassicGamesSorter.h"

#include <set>

#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/lists/RoomService.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "economy/GameBalanceConfig.h"
#include "services/time/CommonHelper.h"

namespace vexmo::shell {

using duel::ClassicRoomExtensions;

ClassicGamesSorter::Entry ClassicGamesSorter::Read(const multiplayer::IRoom& room,
                                                   const Action<const std::string&>& onTap) {
  const auto into = [&](GameList ClassicGames::*section, duel::ClassicCellType cellType) {
    return Entry{section,
                 std::make_shared<duel::HomeViewGameData>(ClassicRoomExtensions::GetGameData(room, onTap, cellType)),
                 room.LastUpdated.Date()};
  };
  using enum duel::ClassicGameStatusEnum;
  switch (ClassicRoomExtensions::GetGameStatus(room)) {
    case OnGoing:
    case RandomUnstarted:
    case RandomWaiting:
      return ClassicRoomExtensions::IsLocalUserTurn(room)
                 ? into(&ClassicGames::MyTurn, duel::ClassicCellType::LocalUserTurn)
                 : into(&ClassicGames::TheirTurn, duel::ClassicCellType::OpponentUserTurn);
    case Finished:
    case GiveUp:
    case TimedOut:
      return into(&ClassicGames::Completed, duel::ClassicCellType::Completed);
    case Invite:
    case BlockedInvite:
      return into(ClassicRoomExtensions::IsLocalUserSentInvite(room) ? &ClassicGames::SentInvites
                                                                     : &ClassicGames::ReceivedInvites,
                  duel::ClassicCellType::Invite);
    case NotSet:
    case DeclinedInvite:
      break;
  }
  // An entry without a section is stored like the others, so such a room isn't read again on the
  // next call.
  return {};
}

ClassicGames ClassicGamesSorter::Sort(const multiplayer::RefreshResultPtr& result,
                                      const Action<const std::string&>& onTap) {
  const duel::RoomService& roomService = duel::RoomService::Instance();
  const int expiryHours = economy::GameBalanceConfig::Get().CompletedGameExpirationTimeInHours;
  const DateTime oldestDay =
      expiryHours > 0 ? services::CommonHelper::GetCurrentServerTime().AddHours(-expiryHours) : DateTime();

  ClassicGames games;
  Entries known = std::exchange(_entries, {});
  const size_t countBefore = known.size();
  _entries.reserve(countBefore);
  for (const multiplayer::RoomPtr& room : duel::ClassicRefreshResultExtensions::GetAllClassicRooms(result)) {
    if (roomService.HasDismissed(room->Id)) continue;
    // The key is the room pointer, so another object for the same room is read afresh. A kept
    // entry was built with the onTap of an earlier call. What stays behind in known has left the
    // list.
    auto kept = known.extract(room);
    const Entry& entry =
        (kept ? _entries.insert(std::move(kept)).position : _entries.emplace(room, Read(*room, onTap)).first)->second;
    const bool hasExpired = entry.section == &ClassicGames::Completed && entry.lastDay < oldestDay;
    if (entry.section && !hasExpired) (games.*entry.section).push_back(entry.game);
  }

  const auto isOlder = [](const auto& one, const auto& other) { return one->LastUpdated < other->LastUpdated; };
  const auto isNewer = [&](const auto& one, const auto& other) { return isOlder(other, one); };
  std::stable_sort(games.MyTurn.begin(), games.MyTurn.end(), isOlder);  // the first to run out of time
  for (GameList* list : {&games.ReceivedInvites, &games.SentInvites, &games.TheirTurn, &games.Completed})
    std::stable_sort(list->begin(), list->end(), isNewer);

  // With three rooms before, a replaced one stays behind in known and an added one makes the count
  // four. If neither happens, the shared game objects still carry their CountsUnread from last
  // time.
  if (known.empty() && _entries.size() == countBefore) return games;  // the same ones, which know it

  std::set<int64_t> opponents;
  for (const GameList* list : {&games.MyTurn, &games.TheirTurn, &games.Completed})
    for (const auto& game : *list)
      game->CountsUnread = game->OpponentUser && opponents.insert(game->OpponentUser->userId).second;
  return games;
}

}  // namespace vexmo::shell
