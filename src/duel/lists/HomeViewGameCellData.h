/*
 * Extends the data of one game with what its row draws: colours, which side is the local player
 * and who gave up.
 */
#pragma once

#include <vector>

#include "duel/lists/HomeViewGameData.h"
#include "engine/core/Geometry.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::duel {

// A row that shows a single game.
struct HomeViewGameCellData : ui::FixedCellData<420>, HomeViewGameData {
  // Fills only the inherited game data; the row's own fields are left for the caller to set.
  explicit HomeViewGameCellData(HomeViewGameData game) : HomeViewGameData(std::move(game)) {}

  int LastRoundScore = 0;
  Colour PrimaryColor;
  Colour SecondaryColor;
  bool IsPlayerALocal = false;
  bool IsPlayerBLocal = false;
  bool PlayerAGaveUp = false;
  bool PlayerBGaveUp = false;
  std::vector<HomeViewGameData> Games;
};

}  // namespace vexmo::duel
