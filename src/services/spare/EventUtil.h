#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"

namespace vexmo::services {

struct StartEndDates {
  DateTime Start;
  DateTime End;
};

// For windows of time that come again every so many days, and for calendars.
class EventUtil {
 public:
  enum class DateTimeVariant { Past, Present, Future };

  // The occurrence before, at or after the server's time; none before the first or after repeatUntil.
  static std::optional<StartEndDates> GetRepeatAdjustedTime(DateTime start, DateTime end, int repeatIntervalDays,
                                                            DateTime repeatUntil, DateTimeVariant timeVariant);
  // In the order of DateTimeVariant.
  static std::array<std::optional<StartEndDates>, 3> GetDateVariants(DateTime start, DateTime end,
                                                                     int repeatIntervalDays, DateTime repeatUntil);

  static int GetDaysInMonths(int amountOfMonths, DateTime toStart);
  static std::vector<std::string> GetMonthNamesAsArray();
  static std::string_view GetNumberSuffix(int number);  // "st" of 1st
};

}  // namespace vexmo::services
