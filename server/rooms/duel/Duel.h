#pragma once

#include "server/rooms/Room.h"

namespace vexmo::server {

// Where a duel stands, read from its room's history.
struct Duel {
  static constexpr const char* GameType = "vkz_engine_v2";
  static constexpr const char* RoomTemplate = "vx_classic_game_template";
  static constexpr const char* Matchmaker = "vx_classic_game_matchmaking_template";
  static constexpr int Rounds = 6, CategoriesOfRound = 3, QuestionsOfRound = 3;

  struct Round {
    int64_t opener = 0;
    int categoryId = 0;
    std::map<int64_t, int> scores;  // of those who have answered
  };

  std::vector<int64_t> joined;  // whoever made the room comes first
  int64_t invitee = 0;
  int64_t resigner = 0;
  std::vector<Round> rounds;  // that have a category
  int64_t lastActivity = 0;
  Json offers;  // the six rounds with their categories and questions, after all rerolls

  explicit Duel(const Room& room);

  bool HasJoined(int64_t userId) const;
  int64_t OpponentOf(int64_t userId) const;  // 0 while there is none
  int CurrentRound() const;                  // `Rounds` when all are played
  bool IsOpened(int round) const { return round < int(rounds.size()); }
  int64_t PlayerToMove() const;  // 0 when that is an opponent who is still to be found, or all is played
  bool WaitsForOpponent() const { return joined.size() == 1 && !invitee && IsOpened(0); }
  int ScoreOf(int64_t userId) const;

  std::vector<int> CategoriesOf(int round) const;
  const Json& QuestionsOf(int round, int categoryId) const;  // refuses one that isn't offered
};

}  // namespace vexmo::server
