/*
 * Adds to a player's statistics and reads them back for the server's own code, through a
 * StatisticBoard made for one period at a time. Both ways of counting include all time, and the
 * two readers look just there, so they find what either wrote under the same name and rival.
 */
#include "server/statistics/Counting.h"

#include "server/statistics/StatisticBoard.h"

namespace vexmo::server {

namespace {

void CountIn(const StatisticBoard& board, int64_t userId, int value) {
  connector::UpdateStatisticEntry change;
  change.value = value;
  board.Change(userId, change);
}

auto ReadForAllTime(Call& call, int64_t userId, const std::string& name, int64_t rival) {
  const auto period = StatisticPeriod::Of(StatisticAggregationPeriod::AllTime, 0, call.now);
  return StatisticBoard(call, name, period, rival).Read(userId);
}

}  // namespace

void Count(Call& call, int64_t userId, const std::string& name, int value, int64_t rival) {
  // No device tells its zone here, so the player's first zone stands in for it, and both local
  // calendars then agree.
  for (const StatisticPeriod& period : PresentPeriods(call, userId, FirstZoneOf(call, userId).value_or("")))
    CountIn({call, name, period, rival}, userId, value);
}

void CountForAllTime(Call& call, int64_t userId, const std::string& name, int value) {
  CountIn({call, name, StatisticPeriod::Of(StatisticAggregationPeriod::AllTime, 0, call.now)}, userId, value);
}

int CountedForAllTime(Call& call, int64_t userId, const std::string& name, int64_t rival) {
  return ReadForAllTime(call, userId, name, rival).value;
}

int64_t LastCounted(Call& call, int64_t userId, const std::string& name, int64_t rival) {
  return ReadForAllTime(call, userId, name, rival).lastUpdate;
}

}  // namespace vexmo::server
