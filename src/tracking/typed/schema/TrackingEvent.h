#pragma once

#include <string>
#include <vector>

#include "engine/data/Fields.h"

namespace vexmo::tracking::typed {

// The prefix and the local time in ticks, which are counted on where the clock is too coarse to tell two ids apart.
std::string MakeUniqueId(std::string_view prefix);

struct TrackingEventParameter {
  std::string UniqueId;  // of a TrackingParameter
  bool IsOptional = false;

  static constexpr auto Fields() {
    return FieldTable(Field("UniqueId", &TrackingEventParameter::UniqueId),
                      Field("IsOptional", &TrackingEventParameter::IsOptional));
  }
};

// The definition of an event.
struct TrackingEvent {
  std::string UniqueId;
  std::string EventName;
  std::vector<TrackingEventParameter> TrackingEventParameters;
  std::string EventTooltip;
  std::string Group;

  TrackingEvent() = default;
  TrackingEvent(std::string eventName, std::string group, std::string uniqueId = {});  // a new id for none

  void SetUniqueId() { UniqueId = MakeUniqueId("event_"); }
  bool ContainsParameter(std::string_view uniqueId) const;

  static constexpr auto Fields() {
    using E = TrackingEvent;
    return FieldTable(Field("UniqueId", &E::UniqueId), Field("EventName", &E::EventName),
                      Field("TrackingEventParameters", &E::TrackingEventParameters),
                      Field("EventTooltip", &E::EventTooltip), Field("Group", &E::Group));
  }
};

}  // namespace vexmo::tracking::typed
