#pragma once

#include "engine/core/DateTime.h"

namespace vexmo::services {

enum class ProductValidityUnit { Minute, Hour, Day, Month };

// The time of the game: the server's, as far as it is known. Every expiry and countdown goes by it, never by the
// device's calendar.
class CommonHelper {
 public:
  // Added for testers by the debug options.
  struct DebugOffsets {
    int DaysOffset = 0;
    int HoursOffset = 0;
    int MinutesOffset = 0;
  };
  static DebugOffsets& Offsets();

  static DateTime GetCurrentServerTime();
  static DateTime Today() { return GetCurrentServerTime().ToLocal().Date(); }  // where the player is

  static DateTime TimestampInMilliSeconds(int64_t timestamp);
  static DateTime TimestampInMilliSecondsLocalTime(int64_t timestamp);
  static DateTime GetEndDateTimestamp(int64_t timestampEnd);
  static TimeSpan GetLocalOffset(DateTime date);

  // None for a unit that there isn't.
  static std::optional<DateTime> GetExpiryDate(int validity, ProductValidityUnit validityUnit);
  // "day" or "days"; empty when there is no word.
  static std::string GetUnitString(int validity, ProductValidityUnit validityUnit);
  static bool IsRussianSpecialDayCase(int validity);
};

}  // namespace vexmo::services
