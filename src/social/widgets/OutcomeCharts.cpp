/*
 * Converts a record's outcomes to whole percentages and shows them as three rings.
 */
#include "social/widgets/OutcomeCharts.h"

#include "engine/core/Numbers.h"

namespace vexmo::social {

OutcomeCharts::Percentages OutcomeCharts::PercentagesOf(const VexmoUserStatisticsClassic& statistics) {
  const auto percent = [](float fraction) { return Clamp(ToInt(RoundHalfToEven(fraction * 100)), 0, 100); };
  // Losses get the remainder so that the three add up: 3 wins, 2 draws and 3 losses give 38, 25
  // and 37.
  const int wins = percent(statistics.GetWinsPercentage()), draws = percent(statistics.GetTiesPercentage());
  // Two shares that were both rounded up may leave less than nothing.
  return {wins, draws, statistics.numberOfGamesPlayed < 1 ? 0 : std::max(0, 100 - wins - draws)};
}

void OutcomeCharts::Show(const Percentages& percentages, bool animate) {
  const auto show = [animate](CircleStatsComponent& graph, int percentage) {
    // Empties the ring first, so that the motion starts from zero and not from the previous
    // percentage.
    graph.Show(0, false);
    graph.Show(percentage, animate);
  };
  show(*_winsGraph, percentages.wins);
  show(*_drawsGraph, percentages.draws);
  show(*_lossesGraph, percentages.losses);
}

const Register<OutcomeCharts> registered;

}  // namespace vexmo::social
