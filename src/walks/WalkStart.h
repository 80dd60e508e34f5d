#pragma once

#include <chrono>

#include "engine/core/DateTime.h"

namespace vexmo::walks {

// A walk with a server of its own always begins at this moment, so that it meets the same parties and events.
inline DateTime WalkStart() { return DateTime(2026, 12, 26, 17, 5, 0, DateTimeKind::Utc); }

// The server's setting "clockShiftMilliseconds" that takes it from now to that moment.
inline int64_t ShiftTo(DateTime moment) {
  using namespace std::chrono;
  return moment.EpochMilliseconds() - duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}
inline int64_t ShiftToWalkStart() { return ShiftTo(WalkStart()); }

}  // namespace vexmo::walks
