/*
 * Copies the events and parameters of one named asset onto the ends of the caller's lists; without
 * the asset an error is logged and the lists stay as they were.
 */
#include "tracking/typed/schema/DefaultTrackingConfig.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace vexmo::tracking::typed {

TrackingConfig* DefaultTrackingConfig::GetDefaultTrackingConfig() {
  if (Assets::Exists("DefaultTracking")) return &Assets::Named<TrackingConfig>("DefaultTracking");
  Log::Error("Unable to find DefaultTracking in project");
  return nullptr;
}

// Appends without looking for duplicates, so a second call on the same list adds the events again.
void DefaultTrackingConfig::AddDefaultEvents(std::vector<TrackingEvent>& currentTrackedEvents) {
  if (const auto* config = GetDefaultTrackingConfig())
    std::ranges::copy(config->TrackingEvents, std::back_inserter(currentTrackedEvents));
}

void DefaultTrackingConfig::AddDefaultVariables(std::vector<TrackingParameter>& currentTrackedParameters) {
  if (const auto* config = GetDefaultTrackingConfig())
    std::ranges::copy(config->TrackingParameters, std::back_inserter(currentTrackedParameters));
}

}  // namespace vexmo::tracking::typed
