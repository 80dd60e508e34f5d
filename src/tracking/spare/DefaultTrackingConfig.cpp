/*
 * Looks up a default schema asset and appends its events or parameters to a caller's list.
 */
#include <algorithm>

#include "engine/core/Log.h"
#include "tracking/spare/TrackingConfig.h"

namespace vexmo::tracking::typed {

// Starts a schema from the asset "DefaultTracking", which the game doesn't ship.
class DefaultTrackingConfig {
 public:
  // Null means the asset is absent; both Add methods then leave the list as it was.
  static TrackingConfig* GetDefaultTrackingConfig() {
    if (Assets::Exists("DefaultTracking")) return &Assets::Named<TrackingConfig>("DefaultTracking");
    Log::Error("Unable to find DefaultTracking in project");
    return nullptr;
  }

  // Appends without comparing names, so entries already in the list stay and a second call adds
  // the defaults again.
  static void AddDefaultEvents(std::vector<TrackingEvent>& currentTrackedEvents) {
    if (const auto* config = GetDefaultTrackingConfig())
      std::ranges::copy(config->TrackingEvents, std::back_inserter(currentTrackedEvents));
  }

  static void AddDefaultVariables(std::vector<TrackingParameter>& currentTrackedParameters) {
    if (const auto* config = GetDefaultTrackingConfig())
      std::ranges::copy(config->TrackingParameters, std::back_inserter(currentTrackedParameters));
  }
};

}  // namespace vexmo::tracking::typed
