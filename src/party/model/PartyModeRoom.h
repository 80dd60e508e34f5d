#pragma once

#include "party/leaderboard/LeaderboardRoom.h"
#include "party/model/PartyModeQuestionPayload.h"
#include "party/model/PartyParticipant.h"

namespace vexmo::party {

class PartyModeRoom : public LeaderboardRoom<PartyParticipant, PartyModeRoom, PartyModeQuestionPayload> {
 public:
  using LeaderboardRoom::LeaderboardRoom;

  std::string GetEventId() const;                // without the matchmaking tier
  questions::QuestionList GetQuestions() const;  // none when they can't be read
};

}  // namespace vexmo::party
