/*
 * Checks dates and time spans against fixed values: calendar arithmetic, conversion between UTC
 * and local time, and text in patterns, ISO form and JSON records. Ticks of 100 ns lie beneath
 * both types, and sums beyond the range stop at its ends. Local results depend on the zone set
 * with TimeZone::Use, so tests that need one set it first. Parsing text that does not fit yields
 * an empty optional, whereas reading a record throws.
 */
#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/core/DateTime.h"
#include "engine/core/TimeZone.h"
#include "engine/data/Fields.h"

namespace vexmo {

constexpr auto Utc = DateTimeKind::Utc;
constexpr auto Local = DateTimeKind::Local;

TEST(DateTime, KnowsItsParts) {
  const DateTime date = DateTime(2024, 2, 29, 23, 59, 58).AddMilliseconds(7);
  EXPECT_EQ(date.Ticks(), 638448479980070000);
  EXPECT_EQ(date.Year(), 2024);
  EXPECT_EQ(date.Month(), 2);
  EXPECT_EQ(date.Day(), 29);
  EXPECT_EQ(date.DayOfYear(), 60);
  EXPECT_EQ(date.DayOfWeek(), 4);
  EXPECT_EQ(date.Hour(), 23);
  EXPECT_EQ(date.Minute(), 59);
  EXPECT_EQ(date.Second(), 58);
  EXPECT_EQ(date.Millisecond(), 7);
  EXPECT_EQ(date.Date(), DateTime(2024, 2, 29));
  EXPECT_THROW(DateTime(2023, 2, 29), std::invalid_argument);
}

TEST(DateTime, AddsMonthsAndStaysInRange) {
  // A day the target month lacks becomes its last one: January 31 plus a month is February 29 in a
  // leap year.
  EXPECT_EQ(DateTime(2024, 1, 31, 7).AddMonths(1), DateTime(2024, 2, 29, 7));
  EXPECT_EQ(DateTime(2024, 3, 31).AddMonths(-13), DateTime(2023, 2, 28));
  EXPECT_EQ(DateTime(2024, 2, 29).AddYears(1), DateTime(2025, 2, 28));
  EXPECT_EQ(DateTime().AddDays(-1), DateTime());
  EXPECT_EQ(DateTime::Max().AddMonths(1), DateTime::Max());
  // Far too large for 64-bit ticks, so the sum must be limited before it is converted to an
  // integer.
  EXPECT_EQ(DateTime(2024, 1, 1).AddDays(1e300), DateTime::Max());
  EXPECT_EQ(DateTime::Max().ToString(), "12/31/9999 23:59:59");
}

TEST(DateTime, CountsFromTheEpoch) {
  EXPECT_EQ(DateTime::FromEpochMilliseconds(1705752000123).ToString(DateTime::RoundTripPattern),
            "2024-01-20T12:00:00.1230000Z");
  EXPECT_EQ(DateTime(1970, 1, 2).EpochMilliseconds(), 86400000);
  EXPECT_EQ(DateTime::FromEpochMilliseconds(INT64_MAX), DateTime::Max());
}

TEST(DateTime, PacksItsKind) {
  TimeZone::Use("Europe/Berlin");
  const DateTime utc(2024, 7, 1, 10, 0, 0, Utc);
  // The kind sits above the ticks in the same 64 bits: UTC adds 2^62, and no kind adds nothing.
  EXPECT_EQ(utc.Packed(), utc.Ticks() + (int64_t{1} << 62));
  EXPECT_EQ(DateTime::FromPacked(utc.Packed()).Kind(), Utc);
  EXPECT_EQ(DateTime::FromPacked(utc.Ticks()).Kind(), DateTimeKind::None);
  const DateTime local = utc.ToLocal();
  TimeZone::Use("America/New_York");  // the player travels
  // 10:00 UTC is 06:00 in New York in July; a packed local time must come back as the same clock
  // time.
  EXPECT_EQ(DateTime::FromPacked(DateTime::FromPacked(utc.Packed()).ToLocal().Packed()).ToString(),
            "07/01/2024 06:00:00");
  // Converted while Berlin was set, it keeps 12:00 after the zone changes.
  EXPECT_EQ(local.ToString(), "07/01/2024 12:00:00");
}

TEST(DateTime, ChangesClocksByTheOffsetOfItsDay) {
  TimeZone::Use("Europe/Berlin");
  // Equality compares the ticks and not the kind, since the expected dates have none. Berlin is
  // one hour ahead of UTC in January and two in July.
  EXPECT_EQ(DateTime(2024, 1, 20, 12, 0, 0, Utc).ToLocal(), DateTime(2024, 1, 20, 13));
  EXPECT_EQ(DateTime(2024, 7, 20, 12, 0, 0, Utc).ToLocal(), DateTime(2024, 7, 20, 14));
  EXPECT_EQ(DateTime(2024, 7, 20, 12, 0, 0, Local).ToUtc(), DateTime(2024, 7, 20, 10));
  // Clocks go back from 3:00 to 2:00 that night. The later 2:30, at +01:00, is the one taken; the
  // earlier would be 0:30 UTC.
  EXPECT_EQ(DateTime(2024, 10, 27, 2, 30, 0, Local).ToUtc(), DateTime(2024, 10, 27, 1, 30)) << "comes twice";
  EXPECT_EQ(DateTime(2024, 7, 20, 12, 0, 0, Local).ToString(DateTime::RoundTripPattern),
            "2024-07-20T12:00:00.0000000+02:00");
  EXPECT_EQ(TimeZone::Id(), "Europe/Berlin");
  EXPECT_EQ(TimeZone::StandardOffset(), TimeSpan(1, 0, 0));
  EXPECT_NO_THROW(DateTime().ToLocal());
  EXPECT_NO_THROW(DateTime::Max().ToUtc());
}

TEST(DateTime, ReadsWhatItWrites) {
  const DateTime date(2024, 3, 5, 7, 8, 9);
  const std::pair<const char*, const char*> forms[] = {
      {"MM/dd/yyyy HH:mm:ss", "03/05/2024 07:08:09"},
      {"yyyy/MM/dd HH:mm:ss", "2024/03/05 07:08:09"},
      {"yyyy-MM-ddTHH:mm:ssZ", "2024-03-05T07:08:09Z"},
      {"yyyy-MM-dd HH:mm:ss.ffffff UTC", "2024-03-05 07:08:09.000000 UTC"},
      {"dd MMM yyyy HH:mm:ss", "05 Mar 2024 07:08:09"},
      {"ss.mm.HH dd MMMM yyyy", "09.08.07 05 March 2024"},
  };
  for (const auto& [pattern, text] : forms) {
    EXPECT_EQ(date.ToString(pattern), text);
    EXPECT_EQ(DateTime::Parse(text, pattern), date) << text;
  }
  EXPECT_EQ(date.ToString("yyyyMMdd"), "20240305");
  EXPECT_EQ(DateTime(999, 1, 1).ToString("yyyy"), "0999");
}

TEST(DateTime, RefusesWhatDoesNotFit) {
  // Digits, blanks and length must match the pattern exactly, and the values must exist: no month
  // 13, February 30 or hour 24.
  for (const char* text :
       {"", "3/5/2024 07:08:09", "03/05/2024 7:08:09", "03/05/2024 07:08:09 ", " 03/05/2024 07:08:09",
        "13/05/2024 07:08:09", "02/30/2024 07:08:09", "03/05/2024 24:00:00", "03/05/2024"})
    EXPECT_FALSE(DateTime::Parse(text)) << text;
}

TEST(DateTime, ReadsJsonDates) {
  TimeZone::Use("Europe/Berlin");
  // Third row: 12:00 at +05:30 is 06:30 UTC, hence 07:30 in Berlin in winter. A short fraction is
  // filled up to seven digits, and a date alone means midnight.
  const std::tuple<const char*, DateTimeKind, const char*> dates[] = {
      {"2024-01-20T12:00:00Z", Utc, "2024-01-20T12:00:00.0000000Z"},
      {"2024-01-20T12:00:00.25", DateTimeKind::None, "2024-01-20T12:00:00.2500000"},
      {"2024-01-20T12:00:00.1234567+05:30", Local, "2024-01-20T07:30:00.1234567+01:00"},
      {"2024-01-20", DateTimeKind::None, "2024-01-20T00:00:00.0000000"},
  };
  for (const auto& [text, kind, written] : dates) {
    const auto date = DateTime::ParseIso(text);
    ASSERT_TRUE(date) << text;
    EXPECT_EQ(date->Kind(), kind) << text;
    EXPECT_EQ(date->ToString(DateTime::RoundTripPattern), written);
  }
  for (const char* text : {"", "soon", "2024-01-20T12:00", "2024-01-20T12:00:00.", "2024-01-20T12:00:00+5"})
    EXPECT_FALSE(DateTime::ParseIso(text)) << text;
}

TEST(TimeSpan, ReadsWhatItWrites) {
  // One argument is ticks, three are hours, minutes and seconds, four put days in front, and a
  // fifth adds milliseconds.
  const std::pair<TimeSpan, const char*> spans[] = {
      {TimeSpan(7, 0, 0, 0), "7.00:00:00"},
      {TimeSpan(1, 2, 3), "01:02:03"},
      {-TimeSpan(1, 2, 3, 4, 50), "-1.02:03:04.0500000"},
      {TimeSpan(1), "00:00:00.0000001"},
      {TimeSpan(), "00:00:00"},
  };
  for (const auto& [span, text] : spans) {
    EXPECT_EQ(span.ToString(), text);
    EXPECT_EQ(TimeSpan::Parse(text), span) << text;
  }
  // The lowest value has no positive counterpart in 64 bits, so writing it cannot simply negate
  // the ticks.
  EXPECT_EQ(TimeSpan(INT64_MIN).ToString(), "-10675199.02:48:05.4775808");
  EXPECT_EQ(TimeSpan::Parse("5"), TimeSpan(5, 0, 0, 0));
  EXPECT_EQ(TimeSpan::Parse("12:30"), TimeSpan(12, 30, 0));
  // 99999999 days exceed the 10675199 that 64-bit ticks can hold.
  for (const char* text : {"", "-", "1.", "24:00:00", "1:60", "1:2:3:4", "a", "1.2", "99999999"})
    EXPECT_FALSE(TimeSpan::Parse(text)) << text;
}

TEST(TimeSpan, TellsPartsFromTheWhole) {
  const TimeSpan span = TimeSpan::FromHours(49.5);
  EXPECT_EQ(span.Days(), 2);
  EXPECT_EQ(span.Hours(), 1);
  EXPECT_EQ(span.Minutes(), 30);
  EXPECT_DOUBLE_EQ(span.TotalDays(), 2.0625);
  EXPECT_EQ((-span).Hours(), -1);
  EXPECT_EQ(TimeSpan::FromDays(1e300).Ticks(), INT64_MAX);
}

TEST(DateTime, StandsInRecords) {
  struct Window {
    DateTime start;
    std::optional<DateTime> end;
    TimeSpan length;

    static constexpr auto Fields() {
      return FieldTable(Field("start", &Window::start), Field("end", &Window::end), Field("length", &Window::length));
    }
  };
  const char* text = R"({"start":"2024-01-20T12:00:00.5Z","end":null,"length":"7.00:00:00"})";
  const auto window = FromText<Window>(text);
  EXPECT_EQ(window.start, DateTime(2024, 1, 20, 12).AddMilliseconds(500));
  EXPECT_EQ(window.length, TimeSpan::FromDays(7));
  EXPECT_EQ(ToText(window), text);
  EXPECT_THROW(FromText<Window>(R"({"start":"soon"})"), JsonError);
}

// The days alone come to about 1.9e21 ticks, while 64 bits end near 9.2e18.
TEST(TimeSpan, OfTooManyDaysIsTheLongest) { EXPECT_EQ(TimeSpan(INT32_MAX, 1, 0, 0).Ticks(), INT64_MAX); }

}  // namespace vexmo
