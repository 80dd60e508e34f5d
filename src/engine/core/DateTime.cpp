#include "engine/core/DateTime.h"

#include <date/date.h>
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/core/Strings.h"
#include "engine/core/TimeZone.h"
#include "engine/data/Fields.h"

namespace vexmo {

namespace {
constexpr date::sys_days FirstDay{date::year{1} / 1 / 1};
constexpr int64_t EpochTicks = -FirstDay.time_since_epoch().count() * TimeSpan::TicksPerDay;
constexpr int64_t MostTicks = 3'652'059 * TimeSpan::TicksPerDay - 1;  // the last of the year 9999
constexpr int KindShift = 62;
constexpr uint64_t TicksMask = (uint64_t{1} << KindShift) - 1;

constexpr std::array<std::string_view, 12> MonthNames = {"January",   "February", "March",    "April",
                                                         "May",       "June",     "July",     "August",
                                                         "September", "October",  "November", "December"};

date::year_month_day Calendar(int64_t ticks) {
  return date::year_month_day(FirstDay + date::days(ticks / TimeSpan::TicksPerDay));
}

int64_t TicksOf(date::year_month_day day) { return (date::sys_days(day) - FirstDay).count() * TimeSpan::TicksPerDay; }

// One part of a pattern: a letter that names a part of the date, repeated, or a character that stands for itself.
struct PatternPart {
  char letter;
  size_t length;
  bool isLiteral;
};

PatternPart TakePart(std::string_view& pattern) {
  const char letter = pattern.front();
  const size_t length = std::min(pattern.find_first_not_of(letter), pattern.size());
  const std::string_view run = pattern.substr(0, length);
  const bool isKnown = run == "yyyy" || run == "MMMM" || run == "MMM" || run == "MM" || run == "dd" || run == "HH" ||
                       run == "mm" || run == "ss" || run == "K" || (letter == 'f' && length <= 7);
  const PatternPart part{letter, isKnown ? length : 1, !isKnown};
  pattern.remove_prefix(part.length);
  return part;
}

int64_t PowerOfTen(size_t exponent) {
  int64_t power = 1;
  while (exponent-- > 0) power *= 10;
  return power;
}

// Exactly so many digits.
std::optional<int> TakeDigits(std::string_view& text, size_t count) {
  if (text.size() < count) return std::nullopt;
  int number = 0;
  for (const char digit : text.substr(0, count)) {
    if (digit < '0' || digit > '9') return std::nullopt;
    number = number * 10 + (digit - '0');
  }
  text.remove_prefix(count);
  return number;
}

std::optional<int> TakeMonthName(std::string_view& text, bool isShort) {
  for (size_t month = 0; month < MonthNames.size(); ++month) {
    const auto name = MonthNames[month].substr(0, isShort ? 3 : std::string_view::npos);
    if (!EqualsIgnoringCase(text.substr(0, name.size()), name)) continue;
    text.remove_prefix(name.size());
    return int(month) + 1;
  }
  return std::nullopt;
}

// "Z", an offset such as +02:00 in ticks, or nothing at all.
struct Zone {
  DateTimeKind kind = DateTimeKind::None;
  int64_t offset = 0;
};

std::optional<Zone> TakeZone(std::string_view& text) {
  if (text.empty()) return Zone{};
  const char sign = text.front();
  if (sign != 'Z' && sign != '+' && sign != '-') return Zone{};
  text.remove_prefix(1);
  if (sign == 'Z') return Zone{DateTimeKind::Utc};
  const auto hours = TakeDigits(text, 2);
  if (text.starts_with(':')) text.remove_prefix(1);
  const auto minutes = TakeDigits(text, 2);
  if (!hours || !minutes || *hours > 14 || *minutes > 59) return std::nullopt;
  const int64_t offset = *hours * TimeSpan::TicksPerHour + *minutes * TimeSpan::TicksPerMinute;
  return Zone{DateTimeKind::Local, sign == '-' ? -offset : offset};
}

std::string ZoneText(const DateTime& date) {
  if (date.Kind() == DateTimeKind::None) return "";
  if (date.Kind() == DateTimeKind::Utc) return "Z";
  const TimeSpan offset = date - date.ToUtc();
  return fmt::format("{}{:02}:{:02}", offset < TimeSpan() ? '-' : '+', std::abs(offset.Hours()),
                     std::abs(offset.Minutes()));
}
}  // namespace

DateTime::DateTime(int64_t ticks, DateTimeKind kind) : _ticks(std::clamp<int64_t>(ticks, 0, MostTicks)), _kind(kind) {}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind) : _kind(kind) {
  const auto isWithin = [](int part, int low, int high) { return part >= low && part <= high; };
  if (!isWithin(year, 1, 9999) || !isWithin(month, 1, 12) || !isWithin(day, 1, DaysInMonth(year, month)) ||
      !isWithin(hour, 0, 23) || !isWithin(minute, 0, 59) || !isWithin(second, 0, 59))
    throw std::invalid_argument(fmt::format("no such date: {}-{}-{} {}:{}:{}", year, month, day, hour, minute, second));
  _ticks = TicksOf(date::year(year) / month / day) + TimeSpan(hour, minute, second).Ticks();
}

DateTime DateTime::Max() { return DateTime(MostTicks); }

DateTime DateTime::FromEpochMilliseconds(int64_t milliseconds, DateTimeKind kind) {
  constexpr int64_t most = MostTicks / TimeSpan::TicksPerMillisecond;
  return DateTime(EpochTicks + std::clamp(milliseconds, -most, most) * TimeSpan::TicksPerMillisecond, kind);
}

DateTime DateTime::FromPacked(int64_t packed) {
  const auto ticks = int64_t(uint64_t(packed) & TicksMask);
  const uint64_t kind = uint64_t(packed) >> KindShift;
  if (kind == 0) return DateTime(ticks);
  const DateTime instant(ticks, DateTimeKind::Utc);
  return kind == 1 ? instant : instant.ToLocal();
}

int DateTime::DaysInMonth(int year, int month) { return int(unsigned((date::year(year) / month / date::last).day())); }

int64_t DateTime::EpochMilliseconds() const {
  return _ticks / TimeSpan::TicksPerMillisecond - EpochTicks / TimeSpan::TicksPerMillisecond;
}

int64_t DateTime::Packed() const {
  const int64_t ticks = _kind == DateTimeKind::Local ? ToUtc()._ticks : _ticks;
  return int64_t(uint64_t(ticks) | uint64_t(_kind) << KindShift);
}

int DateTime::Year() const { return int(Calendar(_ticks).year()); }
int DateTime::Month() const { return int(unsigned(Calendar(_ticks).month())); }
int DateTime::Day() const { return int(unsigned(Calendar(_ticks).day())); }
int DateTime::DayOfYear() const { return (Date() - DateTime(Year(), 1, 1)).Days() + 1; }
int DateTime::DayOfWeek() const { return int((_ticks / TimeSpan::TicksPerDay + 1) % 7); }

DateTime DateTime::AddMonths(int months) const {
  const auto today = Calendar(_ticks);
  const int64_t month = int64_t(int(today.year())) * 12 + unsigned(today.month()) - 1 + months;
  if (month < 12) return DateTime(0, _kind);
  if (month >= 10'000 * 12) return DateTime(MostTicks, _kind);
  const auto target = date::year(int(month / 12)) / int(month % 12 + 1);
  const auto day = std::min(today.day(), (target / date::last).day());
  return DateTime(TicksOf(target / day), _kind) + TimeOfDay();
}

DateTime DateTime::ToUtc() const {
  if (_kind == DateTimeKind::Utc) return *this;
  return (*this - TimeZone::OffsetOfLocal(*this)).WithKind(DateTimeKind::Utc);
}

DateTime DateTime::ToLocal() const {
  if (_kind == DateTimeKind::Local) return *this;
  return (*this + TimeZone::OffsetAt(*this)).WithKind(DateTimeKind::Local);
}

std::string DateTime::ToString(std::string_view pattern) const {
  const auto today = Calendar(_ticks);
  const auto month = unsigned(today.month());
  std::string text;
  while (!pattern.empty()) {
    const auto [letter, length, isLiteral] = TakePart(pattern);
    if (isLiteral) {
      text += letter;
    } else if (letter == 'y') {
      text += fmt::format("{:04}", int(today.year()));
    } else if (letter == 'M') {
      const auto name = MonthNames[month - 1];
      text += length == 2 ? fmt::format("{:02}", month) : std::string(length == 3 ? name.substr(0, 3) : name);
    } else if (letter == 'K') {
      text += ZoneText(*this);
    } else if (letter == 'f') {
      text += fmt::format("{:0{}}", _ticks % TimeSpan::TicksPerSecond / PowerOfTen(7 - length), length);
    } else {
      const int part = letter == 'd' ? Day() : letter == 'H' ? Hour() : letter == 'm' ? Minute() : Second();
      text += fmt::format("{:02}", part);
    }
  }
  return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
  int64_t fraction = 0;
  Zone zone;
  while (!pattern.empty()) {
    const auto [letter, length, isLiteral] = TakePart(pattern);
    if (isLiteral) {
      if (!text.starts_with(letter)) return std::nullopt;
      text.remove_prefix(1);
    } else if (letter == 'K') {
      const auto found = TakeZone(text);
      if (!found) return std::nullopt;
      zone = *found;
    } else {
      const bool isNamed = letter == 'M' && length > 2;
      const auto part = isNamed ? TakeMonthName(text, length == 3) : TakeDigits(text, length);
      if (!part) return std::nullopt;
      switch (letter) {
        case 'y':
          year = *part;
          break;
        case 'M':
          month = *part;
          break;
        case 'd':
          day = *part;
          break;
        case 'H':
          hour = *part;
          break;
        case 'm':
          minute = *part;
          break;
        case 's':
          second = *part;
          break;
        case 'f':
          fraction = *part * PowerOfTen(7 - length);
          break;
      }
    }
  }
  if (!text.empty()) return std::nullopt;
  try {
    const DateTime date(year, month, day, hour, minute, second, zone.kind);
    const DateTime exact = date + TimeSpan(fraction);
    if (zone.kind != DateTimeKind::Local) return exact;
    return (exact - TimeSpan(zone.offset)).WithKind(DateTimeKind::Utc).ToLocal();
  } catch (const std::invalid_argument&) {
    return std::nullopt;
  }
}

std::optional<DateTime> DateTime::ParseIso(std::string_view text) {
  std::string pattern = "yyyy-MM-dd";
  if (text.size() > pattern.size()) pattern += "THH:mm:ss";
  if (text.size() > pattern.size() && text[pattern.size()] == '.') {
    const size_t start = pattern.size() + 1;
    const size_t digits = std::min(text.find_first_not_of("0123456789", start), text.size()) - start;
    pattern += "." + std::string(std::max<size_t>(digits, 1), 'f');
  }
  return Parse(text, pattern + "K");
}

void ReadJson(const Json& json, DateTime& value) {
  const auto date = json.is_null() ? DateTime() : DateTime::ParseIso(fields::ToText(json));
  if (!date) fields::Refuse(json, "a date");
  value = *date;
}

void WriteJson(Json& json, const DateTime& value) {
  std::string text = value.ToString("yyyy-MM-ddTHH:mm:ss.fffffff");
  text.erase(text.find_last_not_of('0') + 1);
  if (text.ends_with('.')) text.pop_back();
  json = text + value.ToString("K");
}

}  // namespace vexmo
