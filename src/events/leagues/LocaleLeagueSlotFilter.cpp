/*
 * Decides whether an override holds for a locale, league, slot and the current local week; all
 * four must agree.
 */
#include "events/leagues/LocaleLeagueSlotFilter.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Strings.h"

namespace vexmo::events {

namespace {

// The first week begins on 1 January, every later one on a Monday.
int WeekOfYear(DateTime date) {
  // Days from Monday to 1 January. For a Wednesday that is 2, so 5 January gives (4 + 2) / 7 + 1 =
  // 1 and Monday the 6th gives 2.
  const int daysBeforeNewYear = (DateTime(date.Year(), 1, 1).DayOfWeek() + 6) % 7;
  return (date.DayOfYear() - 1 + daysBeforeNewYear) / 7 + 1;
}

bool Allows(const auto& list, const auto& value) { return list.empty() || std::ranges::count(list, value) > 0; }

}  // namespace

bool OverrideFilter::Match(const std::string& locale, const std::optional<std::string>& league, int slot) const {
  return Allows(Locales, LowerCase(locale)) && Allows(Leagues, league) && Allows(Slots, slot) &&
         (Weeks.empty() || std::ranges::count(Weeks, WeekOfYear(Clock::LocalNow()), WeekOfYear) > 0);
}

}  // namespace vexmo::events
