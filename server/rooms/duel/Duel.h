#pragma once

#include "duel/DuelRules.h"
#include "duel/room/QuizGameInfo.h"
#include "server/rooms/Room.h"

namespace vexmo::server {

// Where a duel stands, read from its room's history.
struct Duel : duel::DuelRules {
  static constexpr int Rounds = FinalRoundIndex + 1, CategoriesPerRound = 3;

  struct Round {
    int64_t opener = 0;
    int categoryId = 0;
    std::map<int64_t, int> scores;  // of those who have answered
  };

  std::vector<int64_t> joined;  // whoever made the room comes first
  int64_t invitee = 0;
  std::vector<Round> rounds;  // that have a category
  int64_t lastActivity = 0;

  explicit Duel(const Room& room);

  bool HasJoined(int64_t userId) const;
  int64_t OpponentOf(int64_t userId) const;  // 0 while there is none
  int CurrentRound() const;                  // `Rounds` when all are played
  bool IsOpened(int round) const { return round >= 0 && round < int(rounds.size()); }
  int64_t PlayerToMove() const;  // 0 when that is an opponent who is still to be found, or all is played
  bool IsUnstarted() const { return joined.size() == 1 && !invitee && rounds.empty(); }
  bool WaitsForOpponent() const { return joined.size() == 1 && !invitee && IsOpened(0); }
  int ScoreOf(int64_t userId) const;
};

// Or one has challenged the other.
bool ArePlaying(Call& call, int64_t one, int64_t other);
duel::RoundData OfferOf(const Room& room, int round);  // after all rerolls
// Refuses a category that isn't offered.
std::vector<duel::Question> QuestionsOf(const Room& room, int round, int categoryId);

}  // namespace vexmo::server
