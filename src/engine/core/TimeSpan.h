#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/data/Json.h"

namespace vexmo {

// A length of time, exact to a tick of 100 nanoseconds. What would leave the range stays at its end.
class TimeSpan {
 public:
  static constexpr int64_t TicksPerMillisecond = 10'000;
  static constexpr int64_t TicksPerSecond = 1'000 * TicksPerMillisecond;
  static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
  static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
  static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

  constexpr TimeSpan() = default;
  explicit constexpr TimeSpan(int64_t ticks) : _ticks(ticks) {}
  TimeSpan(int hours, int minutes, int seconds) : TimeSpan(0, hours, minutes, seconds) {}
  TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds = 0);

  static TimeSpan FromDays(double days);
  static TimeSpan FromHours(double hours);
  static TimeSpan FromMinutes(double minutes);
  static TimeSpan FromSeconds(double seconds);
  static TimeSpan FromMilliseconds(double milliseconds);

  constexpr int64_t Ticks() const { return _ticks; }

  // The parts of the text form; all of them are negative in a negative span.
  constexpr int Days() const { return int(_ticks / TicksPerDay); }
  constexpr int Hours() const { return int(_ticks / TicksPerHour % 24); }
  constexpr int Minutes() const { return int(_ticks / TicksPerMinute % 60); }
  constexpr int Seconds() const { return int(_ticks / TicksPerSecond % 60); }
  constexpr int Milliseconds() const { return int(_ticks / TicksPerMillisecond % 1000); }

  // The whole span in one unit.
  constexpr double TotalDays() const { return double(_ticks) / TicksPerDay; }
  constexpr double TotalHours() const { return double(_ticks) / TicksPerHour; }
  constexpr double TotalMinutes() const { return double(_ticks) / TicksPerMinute; }
  constexpr double TotalSeconds() const { return double(_ticks) / TicksPerSecond; }

  // [-][d.]hh:mm:ss[.fffffff]
  std::string ToString() const;
  // The same form; seconds may be missing, and a number alone counts days.
  static std::optional<TimeSpan> Parse(std::string_view text);

  TimeSpan operator-() const;
  friend TimeSpan operator+(TimeSpan a, TimeSpan b);
  friend TimeSpan operator-(TimeSpan a, TimeSpan b) { return a + -b; }
  friend TimeSpan operator*(TimeSpan span, double factor);
  friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;

 private:
  int64_t _ticks = 0;
};

void ReadJson(const Json& json, TimeSpan& value);
void WriteJson(Json& json, const TimeSpan& value);

}  // namespace vexmo
