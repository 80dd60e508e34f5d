/*
 * Makes the ids of events and parameters from the clock, and gives an event one when it is built
 * without.
 */
#include "tracking/typed/schema/TrackingEvent.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/ProcessWide.h"

namespace vexmo::tracking::typed {

namespace {
struct LastId {
  int64_t ticks = 0;
};
}  // namespace

std::string MakeUniqueId(std::string_view prefix) {
  int64_t& ticks = ProcessWide<LastId>().ticks;
  // Ids stay distinct within one tick or when the clock is set back: with 500 stored and the clock
  // still at 500, the next is 501. Both prefixes share this counter.
  ticks = std::max(ticks + 1, Clock::LocalNow().Ticks());
  return std::string(prefix) + std::to_string(ticks);
}

TrackingEvent::TrackingEvent(std::string eventName, std::string group, std::string uniqueId)
    : UniqueId(std::move(uniqueId)), EventName(std::move(eventName)), Group(std::move(group)) {
  if (UniqueId.empty()) SetUniqueId();
}

bool TrackingEvent::ContainsParameter(std::string_view uniqueId) const {
  return std::ranges::count(TrackingEventParameters, uniqueId, &TrackingEventParameter::UniqueId) > 0;
}

}  // namespace vexmo::tracking::typed
