#pragma once

#include "engine/core/Function.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::shell {

// The rows round the duels of the home page.
struct HomeViewTopCellData : ui::FixedCellData<150> {};
struct HomeViewAvatarCellData : ui::FixedCellData<300> {};
struct HomeViewProgressionCellData : ui::FixedCellData<180> {};
struct HomeViewEventsData : ui::FixedCellData<640> {};
struct HomeViewHeaderCellData2 : ui::FixedCellData<200> {};
struct HomeViewNoGamesCellData : ui::FixedCellData<150> {};
struct HomeViewBottomCellData : ui::FixedCellData<300> {
  Action<> GoToTop;
};

// Further rows that start a game, for lists that want them.
struct HomeViewHeaderCellData : ui::FixedCellData<580> {};
struct StartClassicGameCellData : ui::FixedCellData<160> {};
struct RandomOpponentCellData : ui::FixedCellData<144> {};
struct DailyQuizCellData : ui::FixedCellData<160> {
  Action<> ExpiredCallback;
};
struct SingleModeCellData : ui::FixedCellData<160> {
  Action<> ExpiredCallback;
};

}  // namespace vexmo::shell
