/*
 * Counts lengths of time in whole ticks and turns them into text and JSON and back. The factories
 * and the multiplication go through double and round halves to even, while addition stays in
 * integers and stops at the ends of the range. Parse eats its text from the front with Take and
 * TakeNumber, and JSON uses the same text form.
 */
#include "engine/core/TimeSpan.h"

#include <fmt/format.h>

#include <array>
#include <limits>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/data/Fields.h"

namespace vexmo {

namespace {
TimeSpan InUnits(double count, int64_t ticksPerUnit) {
  return TimeSpan(ToInt64(RoundHalfToEven(count * double(ticksPerUnit))));
}

// Takes the leading digits off the text: at most as many as said, and nothing when there are none.
std::optional<int64_t> TakeNumber(std::string_view& text, size_t mostDigits) {
  size_t digits = 0;
  // Overflow isn't checked here: the callers ask for at most 8 digits. Digits beyond the limit
  // stay in the text, where the next expected mark then fails to match.
  int64_t number = 0;
  for (; digits < text.size() && digits < mostDigits && text[digits] >= '0' && text[digits] <= '9'; ++digits)
    number = number * 10 + (text[digits] - '0');
  if (digits == 0) return std::nullopt;
  text.remove_prefix(digits);
  return number;
}

// Leaves the text alone when the character differs, so it serves for optional marks as well as
// required ones.
bool Take(std::string_view& text, char expected) {
  if (text.empty() || text.front() != expected) return false;
  text.remove_prefix(1);
  return true;
}
}  // namespace

// Parts may lie outside their usual range or be negative: 90 minutes make an hour and a half.
TimeSpan::TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds)
    : TimeSpan(FromDays(days) + FromHours(hours) + FromMinutes(minutes) + FromSeconds(seconds) +
               FromMilliseconds(milliseconds)) {}

TimeSpan TimeSpan::FromDays(double days) { return InUnits(days, TicksPerDay); }
TimeSpan TimeSpan::FromHours(double hours) { return InUnits(hours, TicksPerHour); }
TimeSpan TimeSpan::FromMinutes(double minutes) { return InUnits(minutes, TicksPerMinute); }
TimeSpan TimeSpan::FromSeconds(double seconds) { return InUnits(seconds, TicksPerSecond); }
TimeSpan TimeSpan::FromMilliseconds(double milliseconds) { return InUnits(milliseconds, TicksPerMillisecond); }

std::string TimeSpan::ToString() const {
  // Each part by itself, since the smallest span has no positive twin.
  const auto part = [](int64_t value) { return value < 0 ? -value : value; };
  // The sign comes from the ticks, because a short negative span has 0 days and perhaps 0 hours to
  // carry it.
  std::string text = _ticks < 0 ? "-" : "";
  if (Days() != 0) text += fmt::format("{}.", part(Days()));
  text += fmt::format("{:02}:{:02}:{:02}", part(Hours()), part(Minutes()), part(Seconds()));
  // Seven digits are single ticks: one and a half seconds end in ".5000000".
  if (const int64_t fraction = part(_ticks % TicksPerSecond)) text += fmt::format(".{:07}", fraction);
  return text;
}

std::optional<TimeSpan> TimeSpan::Parse(std::string_view text) {
  text = Trim(text);
  const bool isNegative = Take(text, '-');
  std::array<int64_t, 4> parts{};  // days, hours, minutes, seconds
  // What follows decides what this number counts: "7" is seven days, "7:30" seven hours and a
  // half, "1.02:03" a day, two hours and three minutes.
  const auto first = TakeNumber(text, 8);
  if (!first) return std::nullopt;
  int64_t fraction = 0;
  if (text.empty()) {
    parts[0] = *first;
  } else {
    parts[1] = *first;
    if (Take(text, '.')) {
      const auto hours = TakeNumber(text, 2);
      if (!hours) return std::nullopt;
      parts[0] = *first;
      parts[1] = *hours;
    }
    // Minutes are required, seconds only if text is left. A fraction therefore needs seconds
    // before it, and "7:30.5" is refused.
    for (size_t part = 2; part < parts.size() && (part == 2 || !text.empty()); ++part) {
      if (!Take(text, ':')) return std::nullopt;
      const auto number = TakeNumber(text, 2);
      if (!number) return std::nullopt;
      parts[part] = *number;
    }
    if (Take(text, '.')) {
      const size_t before = text.size();
      const auto digits = TakeNumber(text, 7);
      if (!digits) return std::nullopt;
      fraction = *digits;
      // Pads to seven digits, so that ".5" becomes 5,000,000 ticks rather than 5.
      for (size_t count = before - text.size(); count < 7; ++count) fraction *= 10;
    }
  }
  // The limit on days leaves room for a full 23:59:59.9999999 on top, so the sum below can't
  // overflow.
  if (!text.empty() || parts[0] > 10'675'198 || parts[1] > 23 || parts[2] > 59 || parts[3] > 59) return std::nullopt;
  const int64_t ticks = parts[0] * TicksPerDay + parts[1] * TicksPerHour + parts[2] * TicksPerMinute +
                        parts[3] * TicksPerSecond + fraction;
  return TimeSpan(isNegative ? -ticks : ticks);
}

TimeSpan TimeSpan::operator-() const {
  // The smallest value has no positive counterpart in 64 bits, and negating it would overflow.
  return TimeSpan(_ticks == std::numeric_limits<int64_t>::min() ? std::numeric_limits<int64_t>::max() : -_ticks);
}

TimeSpan operator+(TimeSpan a, TimeSpan b) {
  int64_t sum;
  // A sum overflows only when both have the same sign, so the sign of one tells which end was
  // passed.
  if (__builtin_add_overflow(a._ticks, b._ticks, &sum))
    sum = a._ticks < 0 ? std::numeric_limits<int64_t>::min() : std::numeric_limits<int64_t>::max();
  return TimeSpan(sum);
}

TimeSpan operator*(TimeSpan span, double factor) {
  return TimeSpan(ToInt64(RoundHalfToEven(double(span._ticks) * factor)));
}

void ReadJson(const Json& json, TimeSpan& value) {
  // Null is a span of zero. A bare number is read through its text, so 2 means two days.
  const auto span = json.is_null() ? TimeSpan() : TimeSpan::Parse(fields::ToText(json));
  if (!span) fields::Refuse(json, "a length of time");
  value = *span;
}

void WriteJson(Json& json, const TimeSpan& value) { json = value.ToString(); }

}  // namespace vexmo
