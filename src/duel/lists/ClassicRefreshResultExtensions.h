#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "duel/DuelRules.h"
#include "multiplayer/rooms/RefreshResult.h"

namespace vexmo::duel {

// The duels among the player's rooms and invitations. A source that is none has no duels.
struct ClassicRefreshResultExtensions {
  using Source = multiplayer::RefreshResultPtr;
  using RoomPtr = multiplayer::RoomPtr;
  using Rooms = std::vector<RoomPtr>;

  static bool IsClassicGameType(std::string_view gameType) { return gameType == DuelRules::GameType; }

  static Rooms GetAllClassicRooms(const Source& source, bool filterOutBrokenRooms = true);
  static RoomPtr TryGetClassicRoom(const Source& source, const std::string& roomId, bool filterOutBrokenRooms);

  // Those worth showing. They are worked out once for each source, until the cache is cleared.
  static Rooms FilterOutBrokenRooms(const Rooms& rooms);
  static void ClearFilteredCache();

  // Of those worth showing.
  static Rooms GetAllClassicPlayableRooms(const Source& source);
  static Rooms GetAllClassicFinishedRooms(const Source& source);
  static Rooms GetAllClassicRoomsWithOpponent(const Source& source, int64_t opponentId);
  static RoomPtr GetAnyRandomUnstartedRoom(const Source& source);
  static RoomPtr GetAnyPlayableClassicRoomWithUser(const Source& source, int64_t userId);
  static bool HasAnyPlayableClassicRoomWithUser(const Source& source, int64_t userId);
  static bool HasSentInviteToUser(const Source& source, int64_t userId);
};

}  // namespace vexmo::duel
