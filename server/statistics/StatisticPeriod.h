#pragma once

#include "backend/statistics/StatisticClasses.h"
#include "server/core/Handlers.h"
#include "server/core/Zone.h"

namespace vexmo::server {

using backend::StatisticAggregationPeriod;
using backend::StatisticTimeType;

// Whose midnight begins a day: that of UTC, of the zone that the device is in ("current_local"), or of the one in which
// the player's first statistic was counted ("sticky_local"). A zone that isn't known counts as UTC.
struct Calendar {
  StatisticTimeType timeType = StatisticTimeType::Utc;
  Zone zone;

  static Calendar Of(Call& call, StatisticTimeType timeType, int64_t owner, const std::string& deviceZone);
};

std::optional<std::string> FirstZoneOf(Call& call, int64_t owner);
void KeepFirstZone(Call& call, const std::string& deviceZone);

// A day, week, month or year of a calendar, or all time.
struct StatisticPeriod {
  StatisticAggregationPeriod kind;
  int offset = 0;  // from the current one, earlier ones below 0
  StatisticTimeType timeType = StatisticTimeType::Utc;
  int64_t start = 0;  // in local time, so that Monday is one period for the players of all zones
  int64_t from = 0;
  int64_t to = 0;

  static StatisticPeriod Of(StatisticAggregationPeriod kind, int offset, int64_t now, const Calendar& calendar = {});
  // Refuses a name that no period has.
  static StatisticPeriod Named(const std::string& name, int offset, int64_t now, const Calendar& calendar = {});
};

// An update doesn't say how it will be read, so it counts in all of these.
std::vector<StatisticPeriod> PresentPeriods(Call& call, int64_t owner, const std::string& deviceZone);

}  // namespace vexmo::server
