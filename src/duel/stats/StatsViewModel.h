#pragma once

#include "duel/room/PlayerTurnModel.h"

namespace vexmo::duel {

// The scores of the overview. A is this device's player; the opponent's part of a round stays secret until the player
// has played it too.
struct StatsViewModel {
  FullRounds FullRoundModels;
  bool IsLocalPlayerTurn = false;
  bool IsSpecialQuiz = false;

  const FullRoundModel* Round(int round) const;  // none for one that nobody has played
  bool IsRoundPlayed(int round) const;

  int GetPlayerAScore() const;
  int GetPlayerBScore() const;
  // None where there is nothing to tell.
  std::optional<int> GetPlayerAScoreForRound(int round) const;
  std::optional<int> GetPlayerBScoreForRound(int round) const;

 private:
  bool IsOpenDuelRound(int round) const { return !IsSpecialQuiz && round + 1 == int(FullRoundModels.size()); }
};

}  // namespace vexmo::duel
