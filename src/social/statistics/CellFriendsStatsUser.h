#pragma once

#include "social/statistics/VexmoFriendsStatistics.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::social {

struct FriendsStatsViewUserCellData : ui::FixedCellData<160> {
  VexmoFriendStatistics UserStatistic;
};

}  // namespace vexmo::social
