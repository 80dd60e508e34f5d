#pragma once

#include "engine/core/Function.h"
#include "party/leaderboard/LeaderboardData.h"
#include "ui/lists/CellData.h"

namespace vexmo::party {

// What a list of recycled cells gets for the rows of a leaderboard.

struct ListDataPartyLeaderboardEntry : ui::BaseCellData {
  std::shared_ptr<PartyLeaderboardEntryCellData> Data;
  vexmo::Action<> Action;  // the row was tapped

  float CalculateHeight() const override { return 200; }
};

struct ListDataPartyReward : ui::BaseCellData {
  std::shared_ptr<PartyLeaderboardRewardCellData> Data;
  vexmo::Action<> Action;

  float CalculateHeight() const override { return 170; }
};

struct LeaderboardInfoCellData : ui::BaseCellData {
  std::string Title;

  float CalculateHeight() const override { return 130; }
};

struct PartyLeaderboardHeaderCellData : ui::BaseCellData {
  int Position = 0;  // from 1

  float CalculateHeight() const override { return 130; }
};

}  // namespace vexmo::party
