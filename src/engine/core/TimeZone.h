#pragma once

#include <string>

#include "engine/core/DateTime.h"

namespace vexmo {

// The device's time zone.
class TimeZone {
 public:
  static std::string Id();  // such as "Europe/Berlin"
  static TimeSpan OffsetAt(DateTime utc);
  static TimeSpan OffsetOfLocal(DateTime local);
  static TimeSpan StandardOffset();  // outside daylight saving time

  // Takes the place of the device's own until the process is reset. Throws std::runtime_error when there is none.
  static void Use(const std::string& id);
};

}  // namespace vexmo
