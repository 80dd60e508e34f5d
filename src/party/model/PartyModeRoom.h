#pragma once

#include "party/leaderboard/LeaderboardRoom.h"
#include "party/model/PartyModeQuestionPayload.h"
#include "party/model/PartyParticipant.h"

namespace vexmo::party {

struct PartyCompletedRoundData {
  std::string RoomId;
  int Score = 0;  // with its bonuses
  float CorrectRatio = 0;
  float TimerRatio = 0;

  static constexpr auto Fields() {
    using R = PartyCompletedRoundData;
    return FieldTable(Field("roomId", &R::RoomId), Field("score", &R::Score), Field("correctRatio", &R::CorrectRatio),
                      Field("timerRatio", &R::TimerRatio));
  }
};

class PartyModeRoom : public LeaderboardRoom<PartyParticipant, PartyModeRoom, PartyModeQuestionPayload> {
 public:
  using LeaderboardRoom::LeaderboardRoom;

  std::string GetEventId() const;                       // without the matchmaking tier
  questions::QuestionList GetQuestions() const;         // none when they can't be read
  void AddRound(const PartyCompletedRoundData& round);  // to the player's state. One that the server refuses is gone.
};

}  // namespace vexmo::party
