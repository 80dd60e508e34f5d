/*
 * Declares the cell for a player's general statistics, with data of a fixed height that holds its
 * own copy of them.
 */
#pragma once

#include "social/widgets/BaseStatComponent.h"
#include "social/widgets/OutcomeCharts.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::social {

struct ProfileViewPlayerStatsCellData : ui::FixedCellData<786> {
  VexmoUserStatisticsClassic UserStatistics;
};

// Counts up until it has once shown a played game.
class CellProfilePlayerStats : public ui::CellView<ProfileViewPlayerStatsCellData> {
 public:
  void Init() override;

  static constexpr auto Fields() {
    using C = CellProfilePlayerStats;
    return ExtendFields<ListCell>(Field("charts", &C::_charts), Field("played", &C::_statGamesPlayed),
                                  Field("perfect", &C::_statPerfectGames), Field("average", &C::_statAverageScore));
  }

 private:
  void Show(const VexmoUserStatisticsClassic& statistics, bool animate);

  Ref<OutcomeCharts> _charts;
  Ref<LabelStatComponent> _statGamesPlayed, _statPerfectGames, _statAverageScore;
  // Statistics with 0 games leave it false. If empty ones are followed by 12 games, those still
  // count up, and later updates appear at once.
  bool _initialized = false;
};

}  // namespace vexmo::social
