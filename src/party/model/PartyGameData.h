#pragma once

#include "party/leaderboard/LeaderboardAnimationModel.h"
#include "party/model/PartyGamePlayerData.h"
#include "party/model/PartyParticipant.h"

namespace vexmo::party {

// One round. The opponents are players of the room, but don't play live: their answers are made up from their skill.
class PartyGameData {
 public:
  static constexpr int numOpponents = 4;  // at most

  PartyGameData(PartyParticipants participants, int questionCount, int timerScore);

  const std::vector<PartyGamePlayerData>& GetOpponents() const { return _opponents; }
  const PartyGamePlayerData* GetOpponent(int index) const;  // none past the last
  std::shared_ptr<PartyParticipant> User(int index) const;  // that opponent's
  const PartyGamePlayerData& GetLocalPlayerGameData() const { return _local; }
  void SetLocalPlayerScoreForQuestion(int questionIndex, const PartyAnswerData& answer) {
    _local.SetAnswerData(questionIndex, answer);
  }

  // From 1. A tie goes to the local player.
  int GetPositionForLocalPlayerForQuestion(int questionIndex) const;
  int GetFinalPositionForLocalPlayer() const {
    return GetPositionForLocalPlayerForQuestion(_local.GetQuestionCount() - 1);
  }

  void SetBonus(int bonus) { _bonus = bonus; }
  int GetFinalScoreWithBonus() const { return _local.GetFinalScore() + _bonus; }  // for the place, not for the tickets
  void SetTicketScoreBonus(int bonus) { _ticketScoreBonus = bonus; }
  int GetTicketScoreBonus() const { return _ticketScoreBonus; }

  party::LeaderboardAnimationModel LeaderboardAnimationModel;

 private:
  std::vector<PartyGamePlayerData> _opponents;
  PartyGamePlayerData _local;
  int _bonus = 0;
  int _ticketScoreBonus = 0;
};

}  // namespace vexmo::party
