#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "multiplayer/engine/IMultiplayerGameState.h"
#include "multiplayer/rooms/RoomParticipant.h"

namespace vexmo::multiplayer {

// A game and those who play it. The game shares rooms as RoomPtr: one that changes is replaced by another.
class IRoom {
 public:
  virtual ~IRoom() = default;

  std::string Id;
  std::string Type;
  std::string Status;
  std::string Visibility;
  DateTime LastUpdated;  // local, like the next
  DateTime Created;
  std::vector<RoomParticipant> Participants;
  std::vector<RoomParticipant> ParticipantHistory;
  std::string GameId;
  std::string GameType;
  std::optional<int64_t> ChatThreadId;
  int64_t GameStateUpdatedTimestamp = 0;
  int64_t LatestCommandInvocationTimestamp = 0;

  std::vector<RoomParticipant> AllParticipants() const;   // those who are here, then those who only were
  virtual GameStatePtr GameState() const = 0;             // none when the server sent none; throws when it is broken
  const IMultiplayerGameState& RequireGameState() const;  // throws in both cases

 protected:
  IRoom() = default;
  IRoom(const IRoom&) = default;
};

using RoomPtr = std::shared_ptr<const IRoom>;

struct RoomUtils {
  // The same players and the very same state; times make no difference.
  static bool IsDeepEqual(const IRoom& a, const IRoom& b);
};

struct Utils {
  static DateTime ToDateTime(int64_t epochMilliseconds);  // local
};

}  // namespace vexmo::multiplayer
