#pragma once

#include "duel/lists/HomeViewGameData.h"

namespace vexmo::shell {

// How a game stands or has ended, in the words of its card.
struct DuelOutcome {
  static bool IsWon(const duel::HomeViewGameData& game);
  // The player's points first. Those that the player isn't to see yet are taken off the opponent's.
  static std::string ScoreText(const duel::HomeViewGameData& game, int hiddenPoints);
  static std::string ResultText(const duel::HomeViewGameData& game);
};

}  // namespace vexmo::shell
