#pragma once

#include <map>

#include "tracking/typed/schema/TrackingEvent.h"
#include "tracking/typed/schema/TrackingParameter.h"

namespace vexmo::tracking::typed {

// Makes definitions of the standard records.
class StandardEvents {
 public:
  static constexpr const char* StandardKey = "Standard";

  // What the old maps know keeps its id.
  static void AddStandardEvents(std::vector<TrackingEvent>& events, std::vector<TrackingParameter>& parameters,
                                const std::map<std::string, TrackingEvent>& oldTrackingEventsByName = {},
                                const std::map<std::string, TrackingParameter>& oldTrackingParametersByName = {});

  static std::string ToSnakeCase(std::string_view text);
  static ParameterType GetParameterTypeFrom(ValueType propertyType);
};

}  // namespace vexmo::tracking::typed
