#pragma once

#include "social/statistics/VexmoUserStatisticsClassic.h"
#include "social/widgets/CircleStatsComponent.h"

namespace vexmo::social {

// The rings of a player's wins, draws and losses: the template "OutcomeCharts".
class OutcomeCharts : public Component {
 public:
  struct Percentages {
    int wins = 0, draws = 0, losses = 0;  // together 100, or nothing
    friend bool operator==(const Percentages&, const Percentages&) = default;
  };
  static Percentages PercentagesOf(const VexmoUserStatisticsClassic& statistics);

  void Show(const Percentages& percentages, bool animate);  // from empty rings

  static constexpr auto Fields() {
    return FieldTable(Field("wins", &OutcomeCharts::_winsGraph), Field("draws", &OutcomeCharts::_drawsGraph),
                      Field("losses", &OutcomeCharts::_lossesGraph));
  }

 private:
  Ref<CircleStatsComponent> _winsGraph, _drawsGraph, _lossesGraph;
};

}  // namespace vexmo::social
