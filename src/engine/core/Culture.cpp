#include "engine/core/Culture.h"

#include <unicode/calendar.h>
#include <unicode/coll.h>
#include <unicode/dtfmtsym.h>
#include <unicode/dtptngen.h>
#include <unicode/locid.h>
#include <unicode/numberformatter.h>
#include <unicode/smpdtfmt.h>

#include <memory>
#include <optional>
#include <stdexcept>

#include "engine/core/ProcessWide.h"
#include "engine/core/Strings.h"

namespace vexmo {

namespace {
icu::Locale DeviceLocale() {
  const icu::Locale device = icu::Locale::getDefault();
  return std::string_view(device.getVariant()) == "POSIX" ? icu::Locale::getUS() : device;  // no language set at all
}

struct CultureState {
  icu::Locale locale = DeviceLocale();
  // Made on first use.
  std::unique_ptr<icu::Collator> collator = {};
  std::optional<icu::number::LocalizedNumberFormatter> grouping = {};
};

const icu::Locale& Current() { return ProcessWide<CultureState>().locale; }

void Check(UErrorCode error) {
  if (U_FAILURE(error)) throw std::runtime_error(std::string("no data for this culture: ") + u_errorName(error));
}

icu::UnicodeString Unicode(std::string_view text) {
  return icu::UnicodeString::fromUTF8(icu::StringPiece(text.data(), int32_t(text.size())));
}

std::string Utf8(const icu::UnicodeString& text) {
  std::string bytes;
  return text.toUTF8String(bytes);
}

std::string FormatDate(DateTime date, const icu::UnicodeString& pattern) {
  UErrorCode error = U_ZERO_ERROR;
  icu::SimpleDateFormat format(pattern, Current(), error);
  Check(error);
  format.setTimeZone(*icu::TimeZone::getGMT());
  icu::UnicodeString text;
  format.format(UDate(date.EpochMilliseconds()), text);
  return Replace(Utf8(text), "\u202f", " ");  // a narrow space, which few fonts have
}

icu::UnicodeString StandardPattern(icu::DateFormat::EStyle dateStyle, icu::DateFormat::EStyle timeStyle) {
  const std::unique_ptr<icu::DateFormat> format(
      icu::DateFormat::createDateTimeInstance(dateStyle, timeStyle, Current()));
  icu::UnicodeString pattern;
  if (const auto* simple = dynamic_cast<icu::SimpleDateFormat*>(format.get())) simple->toPattern(pattern);
  return pattern;
}

icu::DateFormatSymbols Symbols() {
  UErrorCode error = U_ZERO_ERROR;
  icu::DateFormatSymbols symbols(Current(), error);
  Check(error);
  return symbols;
}
}  // namespace

std::string Culture::Name() { return Replace(Current().getName(), "_", "-"); }

void Culture::Use(std::string_view name) {
  ProcessWide<CultureState>() = {.locale = icu::Locale(Replace(name, "-", "_").c_str())};
}

std::string Culture::ShortTime(DateTime date) {
  return FormatDate(date, StandardPattern(icu::DateFormat::kNone, icu::DateFormat::kShort));
}

std::string Culture::ShortDate(DateTime date) {
  icu::UnicodeString pattern = StandardPattern(icu::DateFormat::kShort, icu::DateFormat::kNone);
  return FormatDate(date, pattern.findAndReplace("yy", "y"));  // the whole year
}

std::string Culture::ShortDateAndTime(DateTime date) { return ShortDate(date) + " " + ShortTime(date); }

std::string Culture::LongDate(DateTime date) {
  return FormatDate(date, StandardPattern(icu::DateFormat::kFull, icu::DateFormat::kNone));
}

std::string Culture::MonthAndDay(DateTime date) {
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::DateTimePatternGenerator> patterns(
      icu::DateTimePatternGenerator::createInstance(Current(), error));
  Check(error);
  const auto pattern = patterns->getBestPattern("MMMMd", error);
  Check(error);
  return FormatDate(date, pattern);
}

std::string Culture::Format(DateTime date, std::string_view pattern) { return FormatDate(date, Unicode(pattern)); }

std::string Culture::MonthName(int month) { return Format(DateTime(2015, month, 1), "LLLL"); }

std::vector<std::string> Culture::ShortestDayNames() {
  const auto symbols = Symbols();
  int32_t count = 0;
  const auto* names = symbols.getWeekdays(count, icu::DateFormatSymbols::STANDALONE, icu::DateFormatSymbols::SHORT);
  std::vector<std::string> days;
  for (int32_t day = UCAL_SUNDAY; day < count; ++day) days.push_back(Utf8(names[day]));
  return days;
}

int Culture::FirstDayOfWeek() {
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::Calendar> calendar(icu::Calendar::createInstance(Current(), error));
  Check(error);
  return calendar->getFirstDayOfWeek(error) - UCAL_SUNDAY;
}

std::string Culture::Grouped(int64_t number) {
  auto& grouping = ProcessWide<CultureState>().grouping;
  if (!grouping) grouping = icu::number::NumberFormatter::withLocale(Current()).grouping(UNUM_GROUPING_ON_ALIGNED);
  UErrorCode error = U_ZERO_ERROR;
  const auto text = grouping->formatInt(number, error).toString(error);
  Check(error);
  return Replace(Utf8(text), "\u202f", "\u00a0");
}

std::string Culture::Fixed(double number, int decimals) {
  UErrorCode error = U_ZERO_ERROR;
  const auto text = icu::number::NumberFormatter::withLocale(Current())
                        .grouping(UNUM_GROUPING_OFF)
                        .precision(icu::number::Precision::fixedFraction(decimals))
                        .roundingMode(UNUM_ROUND_HALFUP)
                        .formatDouble(number, error)
                        .toString(error);
  Check(error);
  return Utf8(text);
}

std::string Culture::UpperCase(std::string_view text) { return Utf8(Unicode(text).toUpper(Current())); }
std::string Culture::LowerCase(std::string_view text) { return Utf8(Unicode(text).toLower(Current())); }

int Culture::Compare(std::string_view a, std::string_view b) {
  auto& collator = ProcessWide<CultureState>().collator;
  UErrorCode error = U_ZERO_ERROR;
  if (!collator) {
    collator.reset(icu::Collator::createInstance(Current(), error));
    Check(error);
    collator->setStrength(icu::Collator::SECONDARY);  // accents count, case doesn't
  }
  return collator->compare(Unicode(a), Unicode(b), error);
}

}  // namespace vexmo
