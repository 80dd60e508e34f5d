/*
 * Ties a leaderboard entry to its player's party state, so that the standings rank by the score
 * kept there.
 */
#pragma once

#include "party/leaderboard/RoomLeaderboardParticipant.h"
#include "party/model/PartyPlayerState.h"

namespace vexmo::party {

class PartyParticipant : public RoomLeaderboardParticipant {
 public:
  PartyPlayerState State;

  int Score() const override { return int(State.Score); }
};
using PartyParticipants = std::vector<std::shared_ptr<PartyParticipant>>;

}  // namespace vexmo::party
