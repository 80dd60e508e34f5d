/*
 * Checks how the game reckons with time: the server's time and its offsets, expiry dates, stored
 * dates, repeating events and the short texts made from them. The device's clock is set by hand
 * and starts at noon on 31 January 2024. A test that needs server time fills the settings seam
 * with a timestamp and calls TickUtil::Reset, from where the seconds that pass are counted on top
 * of that timestamp.
 */
#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/core/Culture.h"
#include "engine/core/TimeZone.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "services/language/VXLanguageHelper.h"
#include "services/seams/ServerSettings.h"
#include "services/spare/EventUtil.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/CommonHelper.h"
#include "services/time/SerializableDateTime.h"
#include "services/time/TickUtil.h"
#include "services/time/TimeExtensions.h"

namespace vexmo::services {
namespace {

struct Settings : ServerSettings {
  // Empty as long as the server has not told its time.
  std::optional<int64_t> timestamp;
  std::optional<int64_t> Timestamp() const override { return timestamp; }
};

class Times : public testing::Test {
 protected:
  Times() { Clock::Use(&clock); }
  Settings& FillSettings() {
    auto owned = std::make_unique<Settings>();
    Settings& settings = *owned;
    Seam<ServerSettings>::Fill(std::move(owned));
    return settings;
  }
  int64_t Ago(int minutes) const { return clock.UtcNow().AddMinutes(-minutes).EpochMilliseconds(); }
  // The 30 spare seconds keep a time off the full minute, so the texts show whether a started
  // minute counts: 59 minutes and 30 seconds must read as 59 minutes.
  DateTime Ahead(int minutes, int seconds = 30) const { return clock.UtcNow() + TimeSpan(0, minutes, seconds); }

  // The last day of a long month, so that adding a month has to deal with a shorter one.
  ManualClock clock{DateTime(2024, 1, 31, 12)};
};

TEST_F(Times, GoByTheServerAsSoonAsItHasSpoken) {
  const DateTime device = clock.UtcNow();
  CommonHelper::Offsets() = {.DaysOffset = 1, .MinutesOffset = -30};
  // One day ahead and 30 minutes back make 23 hours and 30 minutes.
  const TimeSpan offset(23, 30, 0);
  EXPECT_EQ(CommonHelper::GetCurrentServerTime(), device + offset);
  Settings& settings = FillSettings();
  // Settings without a timestamp leave out the offsets as well, and the plain device time is
  // returned.
  EXPECT_EQ(CommonHelper::GetCurrentServerTime(), device) << "no settings yet";
  settings.timestamp = 1'000'000;
  TickUtil::Reset();
  clock.Advance(5);
  // The device's clock jumps back 24 years, which must not matter: the result is the timestamp of
  // 1,000,000 ms plus the 5,000 ms that have passed.
  clock.Set(DateTime(2000, 1, 1));
  EXPECT_EQ(CommonHelper::GetCurrentServerTime(), DateTime::FromEpochMilliseconds(1'005'000) + offset);
  settings.timestamp = 500'000;
  TickUtil::Reset();
  EXPECT_EQ(CommonHelper::GetCurrentServerTime(), DateTime::FromEpochMilliseconds(500'000) + offset);
  settings.timestamp = -10'000;
  // A negative timestamp does not count as server time. The device's clock is used again, this
  // time with the offset.
  EXPECT_EQ(CommonHelper::GetCurrentServerTime(), DateTime(2000, 1, 1) + offset);
}

TEST_F(Times, EndAfterTheirValidity) {
  EXPECT_EQ(CommonHelper::GetExpiryDate(1, ProductValidityUnit::Month), DateTime(2024, 2, 29, 12));
  // A unit that does not exist gives no date instead of a wrong one.
  EXPECT_EQ(CommonHelper::GetExpiryDate(5, ProductValidityUnit(7)), std::nullopt);
  TimeZone::Use("Europe/Berlin");
  // Berlin is one hour ahead of UTC in January, so the epoch begins at 01:00 there.
  EXPECT_EQ(CommonHelper::TimestampInMilliSecondsLocalTime(0), DateTime(1970, 1, 1, 1));
  VXLanguageHelper::SetLocale("ru_RU");
  EXPECT_EQ(CommonHelper::GetUnitString(5, ProductValidityUnit::Day), "день");
  VXLanguageHelper::SetLocale("en_GB");
  EXPECT_EQ(CommonHelper::GetUnitString(1, ProductValidityUnit::Day), Terms::GENERAL_DAY());
  EXPECT_EQ(CommonHelper::GetUnitString(5, ProductValidityUnit::Day), Terms::GENERAL_DAYS());
}

TEST_F(Times, AreStoredAsTheyAre) {
  SerializableDateTime stored(DateTime(999, 3, 5, 7, 8, 9, DateTimeKind::Utc));
  // The month comes first, and the year is filled up to four digits, 999 to 0999.
  EXPECT_EQ(ToText(stored), R"({"m_dateString":"03/05/0999 07:08:09"})");
  EXPECT_EQ(stored.Date(), DateTime(999, 3, 5, 7, 8, 9));
  // The text has no place for the kind, so a UTC date comes back without one.
  EXPECT_EQ(stored.Date()->Kind(), DateTimeKind::None);
  stored.SetDate({});
  EXPECT_EQ(ToText(stored), R"({"m_dateString":null})");
  // Absent, empty and not filled up with zeros: each reads as no date and none of them throws.
  for (const char* none : {R"({})", R"({"m_dateString":""})", R"({"m_dateString":"3/5/2024 07:08:09"})"})
    EXPECT_EQ(FromText<SerializableDateTime>(none).Date(), std::nullopt) << none;
  EXPECT_EQ(SerializableDateTime::StringToDate("2024/03/05 07:08:09", "yyyy/MM/dd HH:mm:ss"),
            DateTime(2024, 3, 5, 7, 8, 9));
}

TEST_F(Times, ComeAgainEverySoManyDays) {
  const DateTime start(2024, 1, 1, 10), end(2024, 1, 1, 12);
  // Gives the day of the month on which the previous, the current and the next round start, with a
  // dash where there is none.
  const auto starts = [&](DateTime now, DateTime until, int days = 7) {
    clock.Set(now);
    std::string text;
    for (const auto& each : EventUtil::GetDateVariants(start, end, days, until))
      text += each ? std::to_string(each->Start.Day()) + " " : "- ";
    return text;
  };
  const DateTime year(2024, 12, 31);
  // Rounds start on 1, 8, 15 and 22 January. On the 20th the latest to have started is the 15th,
  // so it stands in the middle; on the 5th that is the very first, with nothing before it. An end
  // on the 14th cuts off the 15th and the 22nd but keeps the 8th.
  EXPECT_EQ(starts(DateTime(2024, 1, 20, 11), year), "8 15 22 ");
  EXPECT_EQ(starts(DateTime(2024, 1, 5), year), "- 1 8 ");
  EXPECT_EQ(starts(DateTime(2024, 1, 20, 11), DateTime(2024, 1, 14)), "8 - - ");
  EXPECT_EQ(starts(DateTime(2024, 1, 20, 11), year, 0), "1 1 1 ");
  // So many days lead far outside the calendar, which must give no round and not a wrapped date.
  EXPECT_EQ(starts(DateTime(2024, 1, 20, 11), year, 2'000'000'000), "- 1 - ");
  // January, February and March of a leap year: 31 + 29 + 31.
  EXPECT_EQ(EventUtil::GetDaysInMonths(3, DateTime(2024, 1, 1)), 91);
  // 11, 112 and 113 take "th" despite their last digit, and the sign is ignored.
  for (const auto& [number, suffix] : std::map<int, std::string>{
           {0, "th"}, {1, "st"}, {2, "nd"}, {3, "rd"}, {11, "th"}, {21, "st"}, {112, "th"}, {113, "th"}, {-2, "nd"}})
    EXPECT_EQ(EventUtil::GetNumberSuffix(number), suffix) << number;
}

TEST_F(Times, AreToldInShortTexts) {
  // The test brings its own table, so the expected texts do not depend on the wording of the game.
  Files::Write(Folders::Data() / "texts/British.json", R"({
    "GENERAL_MINUTE": "minutes", "GENERAL_HOUR": "hours", "GENERAL_DAY": "day", "GENERAL_DAYS": "days",
    "GENERAL_SHORT_MINUTE": "m", "GENERAL_SHORT_HOUR": "h", "general_today": "Today", "general_tomorrow": "Tomorrow",
    "general_saturday": "Saturday", "QUIZ_EXPIRED": "Over", "QUIZ_EXPIRES_IN": "Ends in {0}",
    "QUIZ_EXPIRES_IN_DAYS": "Days left: %d"})");
  Folders::UseAssets(Folders::Data());
  VXLanguageHelper::SetLocale("en_GB");
  using Texts = TimeExtensions;
  // All texts are made here, while there are no server settings and the device's clock counts. The
  // 2880 is a span in minutes: 2850 minutes ago leaves 30, 90 ago leaves 2790 and reads 46h, and
  // 3000 ago is past the end and stops at 0. In the short form, a little over 90 minutes reads
  // 2hours, but 47 hours and 20 minutes reads 47hours.
  const std::pair<std::string, std::string> cases[] = {
      {Texts::GetTimeElapsedText(Ago(59)), "59 minutes"},
      {Texts::GetTimeElapsedText(Ago(150)), "2 hours"},
      {Texts::GetTimeElapsedText(Ago(49 * 60)), "48+ hours"},
      {Texts::GetTimeLeftText(Ago(2850), 2880), "30 minutes"},
      {Texts::GetTimeLeftText(Ago(90), 2880), "46h"},
      {Texts::GetTimeLeftText(Ago(3000), 2880), "0 minutes"},
      {Texts::GetTimeLeftShortText(Ago(2850), 2880), "30m"},
      {Texts::GetExpiresInShortText(Ahead(59)), "59 minutes"},
      {Texts::GetExpiresInShortText(Ahead(90)), "2hours"},
      {Texts::GetExpiresInShortText(Ahead(2840)), "47hours"},
      {Texts::GetExpiresInShortText(Ahead(3600)), "2 days"},
      {Texts::GetExpiresInText(Ahead(125)), "Ends in 2 hours 5 minutes"},
      {Texts::GetExpiresInText(Ahead(0, -30)), "Ends in 0 minutes"},
      {Texts::GetExpiresInText(Ahead(-2)), "Over"},
      {Texts::GetExpiresInText(Ahead(25 * 60)), "Days left: 1"},
      {Texts::GetDayString(DateTime(2024, 1, 31)), "Today"},
      {Texts::GetDayString(DateTime(2025, 2, 1)), "Tomorrow"},
      {Texts::GetDayString(DateTime(2024, 2, 3)), "Saturday"},
      {Texts::GetDayString(DateTime(2024, 1, 30)), "30.01.2024"},
      {Texts::GetTimeText(DateTime(2024, 1, 31, 9, 5, 0, DateTimeKind::Local)), "09:05"},
      {Texts::GetTimeText(DateTime(2024, 1, 30, 9, 5, 0, DateTimeKind::Local)), "30/01/2024 09:05"},
  };
  for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);

  FillSettings().timestamp = Ago(180);  // the device's clock is three hours fast
  TickUtil::Reset();
  // This moment is two hours past by the device's clock and 59 and a half minutes ahead by the
  // server's.
  EXPECT_EQ(Texts::GetExpiresInShortText(Ahead(59 - 180)), "59 minutes");
}

}  // namespace
}  // namespace vexmo::services
