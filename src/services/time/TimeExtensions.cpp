/*
 * Turns time spans and moments into short texts in the player's language. The methods that take
 * epoch milliseconds go through MinutesSince, which measures against the server's time, and switch
 * from minutes to rounded hours at 60 minutes. Those that take a DateTime compare it with the
 * server's time themselves, except GetTimeText, which asks the device's clock whether the moment
 * is today.
 */
#include "services/time/TimeExtensions.h"

#include <array>

#include "engine/core/Clock.h"
#include "engine/core/Culture.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/CommonHelper.h"

namespace vexmo::services {

namespace {
// A half goes to the even neighbour: 90 minutes give 2 hours, and so do 150.
int RoundedHours(int minutes) { return int(RoundHalfToEven(float(minutes) / 60)); }
int RoundedDays(int hours) { return int(RoundHalfToEven(float(hours) / 24)); }

int MinutesSince(int64_t moment) {
  return ToInt((CommonHelper::GetCurrentServerTime() - CommonHelper::TimestampInMilliSeconds(moment)).TotalMinutes());
}

std::string Minutes(int count) { return fmt::format("{} {}", count, Terms::GENERAL_MINUTE()); }

// With a limit of 60 and a start 45 minutes ago, 15 are left. A start in the future gives the full
// limit, and one that is long past gives 0.
int MinutesLeft(int64_t start, int limit) { return Clamp(limit - MinutesSince(start), 0, limit); }
std::string HoursLeft(int minutes) { return std::to_string(RoundedHours(minutes)) + Terms::GENERAL_SHORT_HOUR(); }
}  // namespace

std::string TimeExtensions::GetUnitsText(TimeSpan left, int count, TimeUnit latest) {
  // A span that has already run out is shown as zero, not with minus signs.
  left = std::max(left, TimeSpan());
  const std::pair<int, Term> units[] = {{left.Days(), Terms::GENERAL_SHORT_DAY},
                                        {left.Hours(), Terms::GENERAL_SHORT_HOUR},
                                        {left.Minutes(), Terms::GENERAL_SHORT_MINUTE},
                                        {left.Seconds(), Terms::GENERAL_SHORT_SECOND}};
  // Only leading zeros are skipped, and never beyond `latest`, which also keeps the index inside
  // the array. Later zeros stay: 1 day and 5 minutes with a count of 2 give "1d 0h".
  size_t unit = 0;
  while (unit < size_t(latest) && units[unit].first == 0) ++unit;
  std::string text;
  for (; count > 0 && unit < std::size(units); --count, ++unit)
    text += fmt::format("{}{}{}", text.empty() ? "" : "\u00a0", units[unit].first, units[unit].second());
  return text;
}

std::string TimeExtensions::GetTimeElapsedText(int64_t timespan) {
  const int minutes = MinutesSince(timespan);
  if (minutes < 60) return Minutes(minutes);
  const int hours = RoundedHours(minutes);
  // The number stops at 48 and the plus sign tells that it was more: 48 hours give "48", 50 give
  // "48+".
  return fmt::format("{}{} {}", std::min(hours, 48), hours > 48 ? "+" : "", Terms::GENERAL_HOUR());
}

std::string TimeExtensions::GetTimeLeftText(int64_t milisecondsLastUpdated, int maxtime) {
  const int left = MinutesLeft(milisecondsLastUpdated, maxtime);
  return left < 60 ? Minutes(left) : HoursLeft(left);
}

std::string TimeExtensions::GetTimeLeftShortText(int64_t timespan, int maxtime) {
  const int left = MinutesLeft(timespan, maxtime);
  return left < 60 ? std::to_string(left) + Terms::GENERAL_SHORT_MINUTE() : HoursLeft(left);
}

std::string TimeExtensions::GetExpiresInText(DateTime endDate) {
  const TimeSpan left = endDate - CommonHelper::GetCurrentServerTime();
  const int minutes = ToInt(left.TotalMinutes()), hours = ToInt(left.TotalHours());
  if (minutes < 0 || hours < 0) return Terms::QUIZ_EXPIRED();
  if (minutes < 60) return FillIn(Terms::QUIZ_EXPIRES_IN(), {Minutes(minutes)});
  // From 24 hours on only whole days are told, so 47 hours read as 1 day.
  if (hours > 23) return FillIn(ConvertToCSharpFormat(Terms::QUIZ_EXPIRES_IN_DAYS()), {std::to_string(left.Days())});
  // The hours are taken out of the minutes: 135 minutes become 2 hours and 15 minutes.
  return FillIn(Terms::QUIZ_EXPIRES_IN(),
                {fmt::format("{} {} {}", hours, Terms::GENERAL_HOUR(), Minutes(minutes - 60 * hours))});
}

std::string TimeExtensions::GetExpiresInShortText(DateTime endDate) {
  const int minutes = ToInt((endDate - CommonHelper::GetCurrentServerTime()).TotalMinutes());
  if (minutes < 60) return Minutes(minutes);
  const int hours = RoundedHours(minutes);
  if (hours < 48) return std::to_string(hours) + Terms::GENERAL_HOUR();
  // This rounds a second time, now from hours: 60 hours are 2.5 days and give 2.
  const int days = RoundedDays(hours);
  return fmt::format("{} {}", days, days < 2 ? Terms::GENERAL_DAY() : Terms::GENERAL_DAYS());
}

std::string TimeExtensions::GetTimeText(DateTime messageTime) {
  const bool isToday = messageTime.Date() == Clock::LocalNow().Date();
  return isToday ? Culture::ShortTime(messageTime.ToLocal()) : Culture::ShortDateAndTime(messageTime.ToLocal());
}

std::string TimeExtensions::GetDayString(DateTime date) {
  const int ahead = date.DayOfYear() - CommonHelper::GetCurrentServerTime().ToLocal().DayOfYear();
  if (ahead == 0) return Terms::general_today();
  if (ahead == 1) return Terms::general_tomorrow();
  // Today and tomorrow have returned already, so below 2 means a past day. The names end at 6 days
  // because the 7th would bear today's name again.
  if (ahead < 2 || ahead > 6) return date.ToString("dd.MM.yyyy");
  // The order must follow DayOfWeek, which is the index below. The entries are functions, and only
  // the chosen one is called.
  constexpr std::array days = {Terms::general_sunday,    Terms::general_monday,   Terms::general_tuesday,
                               Terms::general_wednesday, Terms::general_thursday, Terms::general_friday,
                               Terms::general_saturday};
  return days[size_t(date.DayOfWeek())]();
}

}  // namespace vexmo::services
