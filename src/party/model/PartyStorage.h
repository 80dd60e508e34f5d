#pragma once

#include <map>

#include "party/model/PartyModeRoom.h"

namespace vexmo::party {

// What is known of the player's parties beyond their rooms. It outlives every rebuild of the list, until the logout.
class PartyStorage {
 public:
  // The same list again while it has the local player and is no older than this, so that places hold still for a while.
  const PartyParticipants& GetParticipants(const PartyModeRoom& room, int maxAgeMinutes);
  const questions::QuestionList& GetQuestions(const std::string& eventId, const PartyModeRoom* room);

  void Clear() { *this = {}; }

 private:
  struct RoomParticipants {
    PartyParticipants participants;
    DateTime refreshed;
  };

  std::map<std::string, questions::QuestionList> _questions;  // by event
  std::map<std::string, RoomParticipants> _participants;      // by room
};

}  // namespace vexmo::party
