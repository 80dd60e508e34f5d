/*
 * Fits the general leaderboard room to events and reads the league, the namespace and the global
 * leaderboard's id from the room's client parameters.
 */
#pragma once

#include "events/model/EventParticipant.h"
#include "party/leaderboard/LeaderboardRoom.h"

namespace vexmo::events {

// The players of an event share nothing that the game reads.
struct EventPayload {};

class EventRoom : public party::LeaderboardRoom<EventParticipant, EventRoom, EventPayload> {
 public:
  using LeaderboardRoom::LeaderboardRoom;

  std::optional<std::string> League() const { return Parameter("league"); }
  std::optional<std::string> Namespace() const { return Parameter("namespace"); }
  std::optional<std::string> GlobalLeaderboardFullId() const { return Parameter("globalLeaderboardFullId"); }

 private:
  // Looked up at each call, not cached. An empty league makes GetNamespacedEventId fall back on
  // the player's league.
  std::optional<std::string> Parameter(const std::string& key) const {
    return GetRoom()->RequireGameState().GameMetadata().ClientParameters.Get(key);
  }
};

}  // namespace vexmo::events
