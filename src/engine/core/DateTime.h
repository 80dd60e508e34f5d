#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/TimeSpan.h"

namespace vexmo {

enum class DateTimeKind { None, Utc, Local };

// A date and time of day, in ticks of 100 nanoseconds since the start of the year 1, and what clock it was read from.
// Two are compared by their ticks alone. What would leave the years 1 to 9999 stays at their end.
class DateTime {
 public:
  // Patterns name their parts by yyyy, MMMM, MMM, MM, dd, HH, mm, ss and f to fffffff; K is the kind as "Z", an offset
  // or nothing. All else stands for itself. Month names are English; Culture has those of the player.
  static constexpr std::string_view StoredPattern = "MM/dd/yyyy HH:mm:ss";
  static constexpr std::string_view RoundTripPattern = "yyyy-MM-ddTHH:mm:ss.fffffffK";

  constexpr DateTime() = default;
  explicit DateTime(int64_t ticks, DateTimeKind kind = DateTimeKind::None);
  // Throws std::invalid_argument when there is no such date.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
           DateTimeKind kind = DateTimeKind::None);

  static DateTime Max();
  static DateTime FromEpochMilliseconds(int64_t milliseconds, DateTimeKind kind = DateTimeKind::Utc);
  // One number for ticks and kind, the kind in the top two bits. A local time is packed as its instant.
  static DateTime FromPacked(int64_t packed);
  static int DaysInMonth(int year, int month);

  constexpr int64_t Ticks() const { return _ticks; }
  constexpr DateTimeKind Kind() const { return _kind; }
  // Counted on the date's own clock: a local time isn't converted.
  int64_t EpochMilliseconds() const;
  int64_t Packed() const;

  int Year() const;
  int Month() const;
  int Day() const;
  int DayOfYear() const;
  int DayOfWeek() const;  // Sunday is 0
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  int Millisecond() const { return TimeOfDay().Milliseconds(); }
  TimeSpan TimeOfDay() const { return TimeSpan(_ticks % TimeSpan::TicksPerDay); }
  DateTime Date() const { return DateTime(_ticks - _ticks % TimeSpan::TicksPerDay, _kind); }

  DateTime AddYears(int years) const { return AddMonths(12 * years); }
  DateTime AddMonths(int months) const;  // the day is cut to the length of the month
  DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
  DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
  DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
  DateTime AddMilliseconds(double milliseconds) const { return *this + TimeSpan::FromMilliseconds(milliseconds); }

  // By the zone's offset at that date. One without a kind counts as of the other clock.
  DateTime ToUtc() const;
  DateTime ToLocal() const;
  DateTime WithKind(DateTimeKind kind) const { return DateTime(_ticks, kind); }

  std::string ToString(std::string_view pattern = StoredPattern) const;
  // Nothing unless the whole text fits the pattern digit by digit.
  static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern = StoredPattern);
  // Dates in JSON: 2024-01-20T12:00:00, with or without a fraction and "Z" or an offset, which gives a local time.
  static std::optional<DateTime> ParseIso(std::string_view text);

  friend DateTime operator+(DateTime date, TimeSpan span) {
    return DateTime((TimeSpan(date._ticks) + span).Ticks(), date._kind);
  }
  friend DateTime operator-(DateTime date, TimeSpan span) { return date + -span; }
  friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a._ticks - b._ticks); }
  friend constexpr bool operator==(DateTime a, DateTime b) { return a._ticks == b._ticks; }
  friend constexpr auto operator<=>(DateTime a, DateTime b) { return a._ticks <=> b._ticks; }

 private:
  int64_t _ticks = 0;
  DateTimeKind _kind = DateTimeKind::None;
};

void ReadJson(const Json& json, DateTime& value);
void WriteJson(Json& json, const DateTime& value);

}  // namespace vexmo
