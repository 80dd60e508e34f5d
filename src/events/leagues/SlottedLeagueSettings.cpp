/*
 * Turns an event's start into the number of its schedule slot.
 */
#include "events/leagues/SlottedLeagueSettings.h"

#include "engine/core/Numbers.h"

namespace vexmo::events {

int SlottedSchedule::SlotAt(DateTime start) const {
  const int64_t interval = ToInt(Interval.TotalMinutes());
  if (!Enabled || interval == 0) return 0;
  const int64_t passed = ToInt((start - StartDate).TotalMinutes()) / interval;
  // After nine intervals, a Count of 7 gives slot 2.
  return int(Count == 0 ? passed : passed % Count);
}

}  // namespace vexmo::events
