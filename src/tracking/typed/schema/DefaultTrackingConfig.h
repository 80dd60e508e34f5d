#pragma once

#include "tracking/typed/schema/TrackingConfig.h"

namespace vexmo::tracking::typed {

// Starts a schema from the asset "DefaultTracking", which the game doesn't ship.
class DefaultTrackingConfig {
 public:
  static TrackingConfig* GetDefaultTrackingConfig();
  static void AddDefaultEvents(std::vector<TrackingEvent>& currentTrackedEvents);
  static void AddDefaultVariables(std::vector<TrackingParameter>& currentTrackedParameters);
};

}  // namespace vexmo::tracking::typed
