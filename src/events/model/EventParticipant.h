/*
 * Adds the event's state to a room's participant and lets the ranking read its score.
 */
#pragma once

#include "events/model/EventPlayerState.h"
#include "party/leaderboard/RoomLeaderboardParticipant.h"

namespace vexmo::events {

class EventParticipant : public party::RoomLeaderboardParticipant {
 public:
  EventPlayerState State;

  int Score() const override { return State.Score; }
};

}  // namespace vexmo::events
