/*
 * Holds the two totals of a game and derives the outcome; a draw at 5 to 5 is no victory and has
 * margin 0.
 */
#pragma once

#include "multiplayer/rooms/IRoom.h"

namespace vexmo::duel {

struct ClassicGameStats {
  int LocalUserScore = 0;
  int OpponentUserScore = 0;

  static ClassicGameStats Of(const multiplayer::IRoom& room, int playedRoundIndex);

  bool IsVictory() const { return OpponentUserScore < LocalUserScore; }
  int WinLoseMargin() const { return LocalUserScore - OpponentUserScore; }
};

}  // namespace vexmo::duel
