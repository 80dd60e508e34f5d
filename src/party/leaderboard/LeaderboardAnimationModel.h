#pragma once

namespace vexmo::party {

// Where a game has moved the player. Positions count participants from 0, merged ones count all rows of the list.
struct LeaderboardAnimationModel {
  int ScoreBeforeGame = 0;
  int PositionBeforeGame = 0;
  int ScoreAfterGame = 0;
  int PositionAfterGame = 0;
  int MergedPositionBeforeGame = 0;
  int MergedPositionAfterGame = 0;
};

}  // namespace vexmo::party
