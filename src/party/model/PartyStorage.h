#pragma once

#include <map>

#include "party/model/PartyModeRoom.h"

namespace vexmo::party {

struct PartyCompletedRoundData {
  int Score = 0;  // with its bonuses
  float CorrectRatio = 0;
  float TimerRatio = 0;
};

// What is known of the player's parties beyond their rooms. It outlives every rebuild of the list, until the logout.
class PartyStorage {
 public:
  // The local player's best-known state: a room that lags behind a round never lowers it.
  PartyPlayerState& GetState(const PartyModeRoom& room);
  // Adds the round to it, and sends it to the room.
  void UpdateState(PartyModeRoom& room, const PartyCompletedRoundData& round);

  // The same list again while it has the local player and is no older than this, so that places hold still for a while.
  const PartyParticipants& GetParticipants(const PartyModeRoom& room, int maxAgeMinutes);
  const questions::QuestionList& GetQuestions(const std::string& eventId, const PartyModeRoom* room);

  void Clear() { *this = {}; }

 private:
  struct RoomParticipants {
    PartyParticipants participants;
    DateTime refreshed;
  };

  std::map<std::string, PartyPlayerState> _states;            // by event
  std::map<std::string, questions::QuestionList> _questions;  // by event
  std::map<std::string, RoomParticipants> _participants;      // by room
};

}  // namespace vexmo::party
