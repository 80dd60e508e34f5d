/*
 * Finds offsets from UTC in the time zone database of the date library. One process-wide zone
 * answers each lookup: it starts as the device's and Use replaces it. Times go in as whole seconds
 * and offsets come out as TimeSpan.
 */
#include "engine/core/TimeZone.h"

#include <date/tz.h>

#include <cstdlib>
#include <stdexcept>

#include "engine/core/Clock.h"
#include "engine/core/ProcessWide.h"

namespace vexmo {

namespace {
const date::time_zone* DeviceZone() {
  // TZ goes before the system's setting, less the colon that may precede a name. UTC stands in
  // when the system's zone can't be found.
  if (const char* name = std::getenv("TZ"); name && *name) {
    try {
      return date::locate_zone(*name == ':' ? name + 1 : name);
    } catch (const std::runtime_error&) {  // a rule in place of a name
    }
  }
  try {
    return date::current_zone();
  } catch (const std::runtime_error&) {
    return date::locate_zone("Etc/UTC");
  }
}

struct CurrentZone {
  const date::time_zone* zone = DeviceZone();
};

const date::time_zone& Zone() { return *ProcessWide<CurrentZone>().zone; }

std::chrono::seconds SinceEpoch(DateTime date) {
  // Division rounds towards zero, so times before 1970 with a fraction need one second less: -1500
  // ms gives -2, not -1.
  return std::chrono::seconds(date.EpochMilliseconds() / 1000 - (date.EpochMilliseconds() % 1000 < 0 ? 1 : 0));
}

TimeSpan Span(std::chrono::seconds offset) { return TimeSpan(offset.count() * TimeSpan::TicksPerSecond); }
}  // namespace

std::string TimeZone::Id() { return Zone().name(); }

TimeSpan TimeZone::OffsetAt(DateTime utc) { return Span(Zone().get_info(date::sys_seconds(SinceEpoch(utc))).offset); }

TimeSpan TimeZone::OffsetOfLocal(DateTime local) {
  // For a local time that the clocks skip, first holds the offset from before the change.
  const auto info = Zone().get_info(date::local_seconds(SinceEpoch(local)));
  // An hour that comes twice is taken as the second one, which is standard time.
  return Span(info.result == date::local_info::ambiguous ? info.second.offset : info.first.offset);
}

TimeSpan TimeZone::StandardOffset() {
  const auto info = Zone().get_info(date::sys_seconds(SinceEpoch(Clock::UtcNow())));
  // During daylight saving time, the period that begins at info.end supplies the offset.
  return Span(info.save == std::chrono::minutes(0) ? info.offset : Zone().get_info(info.end).offset);
}

// An unknown id throws before the assignment, so the zone in use stays.
void TimeZone::Use(const std::string& id) { ProcessWide<CurrentZone>().zone = date::locate_zone(id); }

}  // namespace vexmo
