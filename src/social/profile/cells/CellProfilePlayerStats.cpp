/*
 * Shows a player's outcome charts and three figures, all through one Show.
 */
#include "social/profile/cells/CellProfilePlayerStats.h"

#include "services/texts/ScriptLocalization.h"

namespace vexmo::social {

void CellProfilePlayerStats::Init() {
  // Resets the figures without animation, so a cell without data doesn't keep earlier ones.
  Show({}, false);
  if (!_data) return;
  Show(_data->UserStatistics, !_initialized);
  // Set after Show, so the first statistics with a played game still animate.
  _initialized = _initialized || _data->UserStatistics.numberOfGamesPlayed > 0;
}

void CellProfilePlayerStats::Show(const VexmoUserStatisticsClassic& statistics, bool animate) {
  _charts->Show(OutcomeCharts::PercentagesOf(statistics), animate);
  _statGamesPlayed->Show(Terms::STATS_GAMES(), statistics.numberOfGamesPlayed, "", animate);
  _statPerfectGames->Show(Terms::STATS_N_PERFECT_GAMES(), statistics.numberOfPerfectGames, "", animate);
  _statAverageScore->Show(Terms::STATS_AVERAGE_SCORE(), statistics.GetAverageScore(), "p", animate);
}

const Register<CellProfilePlayerStats> registered;

}  // namespace vexmo::social
