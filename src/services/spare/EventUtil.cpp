/*
 * Works out which occurrence of a repeating event belongs to the server's current time, and
 * supplies a few calendar helpers. All three variants come from one calculation, which counts
 * whole intervals from the first start and moves start and end by the same amount, so an event
 * keeps its length.
 */
#include "services/spare/EventUtil.h"

#include "engine/core/Culture.h"
#include "engine/core/Log.h"
#include "services/time/CommonHelper.h"

namespace vexmo::services {

std::optional<StartEndDates> EventUtil::GetRepeatAdjustedTime(DateTime start, DateTime end, int repeatIntervalDays,
                                                              DateTime repeatUntil, DateTimeVariant timeVariant) {
  if (repeatIntervalDays < 1) {
    Log::Error("Tried to get repeatAdjusted time, but repeat interval is {}. Returning time without any adjustments.",
               repeatIntervalDays);
    return StartEndDates{start, end};
  }
  // The first start that isn't over an interval ago, then one to either side.
  const int64_t interval = TimeSpan::FromDays(repeatIntervalDays).Ticks();
  // Rounds up. With a start on day 0 and an interval of 7, day 10 is 3 days behind, which gives 1
  // repeat and a start on day 7. Day 7 itself still gives 0 repeats. Before the first start the
  // count stays 0, so Present is then the first occurrence.
  const int64_t behind = (CommonHelper::GetCurrentServerTime() - start - TimeSpan(interval)).Ticks();
  int64_t repeats = behind > 0 ? (behind + interval - 1) / interval : 0;
  if (timeVariant == DateTimeVariant::Past) --repeats;
  if (timeVariant == DateTimeVariant::Future) ++repeats;
  const TimeSpan shift(repeats * interval);
  // Only the start is held against repeatUntil; an occurrence that starts in time may end after
  // it.
  if (repeats < 0 || start + shift > repeatUntil) return std::nullopt;
  return StartEndDates{start + shift, end + shift};
}

std::array<std::optional<StartEndDates>, 3> EventUtil::GetDateVariants(DateTime start, DateTime end,
                                                                       int repeatIntervalDays, DateTime repeatUntil) {
  const auto variant = [&](DateTimeVariant each) {
    return GetRepeatAdjustedTime(start, end, repeatIntervalDays, repeatUntil, each);
  };
  return {variant(DateTimeVariant::Past), variant(DateTimeVariant::Present), variant(DateTimeVariant::Future)};
}

int EventUtil::GetDaysInMonths(int amountOfMonths, DateTime toStart) {
  int days = 0;
  for (int month = 0; month < amountOfMonths; ++month) {
    // Each step looks up the month that the days so far lead to: from 1 January 2023, two months
    // give 31 + 28 = 59.
    const DateTime date = toStart.AddDays(days);
    days += DateTime::DaysInMonth(date.Year(), date.Month());
  }
  return days;
}

std::vector<std::string> EventUtil::GetMonthNamesAsArray() {
  std::vector<std::string> names;
  for (int month = 1; month <= 12; ++month) names.push_back(Culture::MonthName(month));
  return names;
}

std::string_view EventUtil::GetNumberSuffix(int number) {
  // The remainder is taken before abs, so even the lowest int doesn't overflow. 111 leaves 11 and
  // gets "th", 122 leaves 22 and gets "nd".
  const int lastTwo = std::abs(number % 100), last = lastTwo % 10;
  if (lastTwo >= 11 && lastTwo <= 13) return "th";
  return last == 1 ? "st" : last == 2 ? "nd" : last == 3 ? "rd" : "th";
}

}  // namespace vexmo::services
