#pragma once

#include <string>

#include "engine/core/DateTime.h"

namespace vexmo::services {

enum class TimeUnit { Day, Hour, Minute, Second };

// Times as short texts in the player's language. Moments are epoch milliseconds, limits are minutes.
class TimeExtensions {
 public:
  // So many units, from the largest that isn't zero, or from `latest`: "1d 0h", "59s".
  static std::string GetUnitsText(TimeSpan left, int count, TimeUnit latest = TimeUnit::Second);

  // By the server's clock.
  static std::string GetTimeElapsedText(int64_t timespan);                          // "5 min", "48+ h"
  static std::string GetTimeLeftText(int64_t milisecondsLastUpdated, int maxtime);  // "46h"
  static std::string GetTimeLeftShortText(int64_t timespan, int maxtime);           // "30m"
  static std::string GetDayString(DateTime date);                                   // "Tomorrow"
  static std::string GetExpiresInText(DateTime endDate);                            // a sentence
  static std::string GetExpiresInShortText(DateTime endDate);                       // "2 days"

  // By the device's clock.
  static std::string GetTimeText(DateTime messageTime);  // the time today, else date and time
};

}  // namespace vexmo::services
