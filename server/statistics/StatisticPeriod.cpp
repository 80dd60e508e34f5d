/*
 * Works out which day, week, month or year a moment falls in for a calendar, and which zone that
 * calendar goes by. Calendar::Of picks the zone, Of turns the moment into local time and cuts the
 * period out there, and PresentPeriods does so for each kind in each calendar. A player's first
 * zone has to be kept before the sticky calendar can differ from the device's.
 */
#include "server/statistics/StatisticPeriod.h"

#include "server/core/Limits.h"

namespace vexmo::server {

namespace {

const Area firstZones([](Handlers& handlers) { handlers.Table("first_zones (user integer primary key, zone text)"); });

}  // namespace

Calendar Calendar::Of(Call& call, StatisticTimeType timeType, int64_t owner, const std::string& deviceZone) {
  if (timeType == StatisticTimeType::Utc) return {};
  // Until a first zone is kept, the sticky calendar goes by the device's.
  const auto firstZone = timeType == StatisticTimeType::StickyLocal ? FirstZoneOf(call, owner) : std::nullopt;
  return {timeType, Zone::Named(firstZone.value_or(deviceZone)).value_or(Zone())};
}

std::optional<std::string> FirstZoneOf(Call& call, int64_t owner) {
  return call.database.Value<std::string>("select zone from first_zones where user = ?", owner);
}

void KeepFirstZone(Call& call, const std::string& deviceZone) {
  // A name that isn't known is not kept, so it can't take the place of the first real zone. Later
  // zones are ignored.
  if (Zone::Named(deviceZone))
    call.database.Run("insert or ignore into first_zones values (?, ?)", call.userId, deviceZone);
}

StatisticPeriod StatisticPeriod::Named(const std::string& name, int offset, int64_t now, const Calendar& calendar) {
  constexpr int furthest = 1000;
  const auto kind = FromName<StatisticAggregationPeriod>(name);
  Require(kind && offset >= -furthest && offset <= furthest, "there is no such period");
  return Of(*kind, offset, now, calendar);
}

StatisticPeriod StatisticPeriod::Of(StatisticAggregationPeriod kind, int offset, int64_t now,
                                    const Calendar& calendar) {
  const Zone& zone = calendar.zone;
  const DateTime today = DateTime::FromEpochMilliseconds(zone.ToLocal(now)).Date();
  const auto between = [&](DateTime first, DateTime next) {
    const int64_t start = first.EpochMilliseconds();
    // The start stays local while from and to are UTC: two hours ahead of UTC, from is two hours
    // less than start.
    return StatisticPeriod{
        kind, offset, calendar.timeType, start, zone.ToUtc(start), zone.ToUtc(next.EpochMilliseconds())};
  };
  switch (kind) {
    case StatisticAggregationPeriod::Daily:
      return between(today.AddDays(offset), today.AddDays(offset + 1));
    case StatisticAggregationPeriod::Weekly: {
      // Goes back to Monday: day 0, Sunday, gives 6 days, Monday 0 and Wednesday 2.
      const DateTime monday = today.AddDays(-((today.DayOfWeek() + 6) % 7) + 7 * offset);
      return between(monday, monday.AddDays(7));
    }
    case StatisticAggregationPeriod::Monthly: {
      // Moves from the 1st, which every month has, and not from a day like the 31st.
      const DateTime first = DateTime(today.Year(), today.Month(), 1).AddMonths(offset);
      return between(first, first.AddMonths(1));
    }
    case StatisticAggregationPeriod::Yearly: {
      const DateTime first = DateTime(today.Year(), 1, 1).AddYears(offset);
      return between(first, first.AddYears(1));
    }
    case StatisticAggregationPeriod::AllTime:
      break;
  }
  return {.kind = kind, .offset = offset, .to = DateTime::Max().EpochMilliseconds()};  // the same in every calendar
}

std::vector<StatisticPeriod> PresentPeriods(Call& call, int64_t owner, const std::string& deviceZone) {
  using enum StatisticAggregationPeriod;
  // Stands outside the loop because it is the same in every calendar; once for each would add an
  // update several times.
  std::vector periods{StatisticPeriod::Of(AllTime, 0, call.now)};
  for (const auto& [name, timeType] : Enumerators(StatisticTimeType())) {
    const Calendar calendar = Calendar::Of(call, timeType, owner, deviceZone);
    for (const auto kind : {Daily, Weekly, Monthly, Yearly})
      periods.push_back(StatisticPeriod::Of(kind, 0, call.now, calendar));
  }
  return periods;
}

}  // namespace vexmo::server
