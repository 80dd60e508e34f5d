/*
 * Sets one language after another with Culture::Use and compares the texts that Culture then
 * writes for fixed dates and numbers. The setting holds until the next Use, so each test picks its
 * language before it checks anything. Beyond formats, the tests cover the sort order of names and
 * upper case.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/Culture.h"
#include "engine/core/Strings.h"

namespace vexmo {

TEST(Culture, WritesDatesAndNumbersForEveryLanguage) {
  const DateTime date(2024, 1, 20, 15, 5, 0);
  // The name serves twice: with its dash replaced as the argument of Use, and as it stands as the
  // expected Culture::Name. For firstDay, 0 is Sunday and 1 Monday. Finnish, Polish and Russian
  // inflect the month beside a day: "20 stycznia", but "styczeń" alone.
  const struct {
    const char *name, *time, *dateAndTime, *monthAndDay, *month, *grouped, *fixed;
    int firstDay;
  } expected[] = {
      {"da-DK", "15.05", "20.01.2024 15.05", "20. januar", "januar", "1.234", "2,50", 1},
      {"de-DE", "15:05", "20.01.2024 15:05", "20. Januar", "Januar", "1.234", "2,50", 1},
      {"en-GB", "15:05", "20/01/2024 15:05", "20 January", "January", "1,234", "2.50", 1},
      {"en-US", "3:05 PM", "1/20/2024 3:05 PM", "January 20", "January", "1,234", "2.50", 0},
      {"fi-FI", "15.05", "20.1.2024 15.05", "20. tammikuuta", "tammikuu", "1 234", "2,50", 1},
      {"fr-FR", "15:05", "20/01/2024 15:05", "20 janvier", "janvier", "1 234", "2,50", 1},
      {"it-IT", "15:05", "20/01/2024 15:05", "20 gennaio", "gennaio", "1.234", "2,50", 1},
      {"nb-NO", "15:05", "20.01.2024 15:05", "20. januar", "januar", "1 234", "2,50", 1},
      {"nl-NL", "15:05", "20-01-2024 15:05", "20 januari", "januari", "1.234", "2,50", 1},
      {"pl-PL", "15:05", "20.01.2024 15:05", "20 stycznia", "styczeń", "1 234", "2,50", 1},
      {"ru-RU", "15:05", "20.01.2024 15:05", "20 января", "январь", "1 234", "2,50", 1},
      {"sv-SE", "15:05", "2024-01-20 15:05", "20 januari", "januari", "1 234", "2,50", 1},
  };
  for (const auto& culture : expected) {
    // Names may come with an underscore: "sv_SE" must give the culture "sv-SE".
    Culture::Use(Replace(culture.name, "-", "_"));
    SCOPED_TRACE(culture.name);
    EXPECT_EQ(Culture::Name(), culture.name);
    EXPECT_EQ(Culture::ShortTime(date), culture.time);
    EXPECT_EQ(Culture::ShortDateAndTime(date), culture.dateAndTime);
    EXPECT_EQ(Culture::MonthAndDay(date), culture.monthAndDay);
    EXPECT_EQ(Culture::MonthName(1), culture.month);
    // Some languages group digits with a no-break space; it becomes a plain one here to match the
    // table.
    EXPECT_EQ(Replace(Culture::Grouped(1234), "\u00a0", " "), culture.grouped);
    EXPECT_EQ(Culture::Fixed(2.5, 2), culture.fixed);
    EXPECT_EQ(Culture::FirstDayOfWeek(), culture.firstDay);
    EXPECT_EQ(Culture::ShortestDayNames().size(), 7u);
  }
}

TEST(Culture, WritesLongDates) {
  const DateTime date(2024, 1, 20);
  Culture::Use("en-US");
  EXPECT_EQ(Culture::LongDate(date), "Saturday, January 20, 2024");
  EXPECT_EQ(Culture::Format(date, "dd MMM yyyy"), "20 Jan 2024");
  EXPECT_EQ(Culture::ShortestDayNames().front(), "Su");
  Culture::Use("de-DE");
  EXPECT_EQ(Culture::LongDate(date), "Samstag, 20. Januar 2024");
  EXPECT_EQ(Culture::Format(DateTime(2024, 5, 1), "dd MMM yyyy"), "01 Mai 2024");
}

TEST(Culture, SortsNamesAsTheLanguageDoes) {
  std::vector<std::string> names = {"Örjan", "zoe", "Anna", "åsa", "anders"};
  // Sorts the captured list in place, so the second call starts from the order the first one left.
  const auto sort = [&names] {
    std::stable_sort(names.begin(), names.end(),
                     [](const auto& a, const auto& b) { return Culture::Compare(a, b) < 0; });
    return names;
  };
  Culture::Use("sv-SE");
  // Swedish puts å and ö behind z as letters of their own; English sorts them as a and o with
  // marks.
  EXPECT_EQ(sort(), (std::vector<std::string>{"anders", "Anna", "zoe", "åsa", "Örjan"}));
  Culture::Use("en-GB");
  EXPECT_EQ(sort(), (std::vector<std::string>{"anders", "Anna", "åsa", "Örjan", "zoe"}));
  EXPECT_EQ(Culture::Compare("ANNA", "anna"), 0);
  EXPECT_EQ(Culture::UpperCase("Straße"), "STRASSE");
}

}  // namespace vexmo
