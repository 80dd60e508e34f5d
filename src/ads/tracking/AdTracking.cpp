/*
 * Adds the network to an event, logs it and passes it to the backend's event module.
 */
#include "ads/tracking/AdTracking.h"

#include "backend/HubModules.h"
#include "backend/events/EventMethods.h"
#include "services/core/CoreLogger.h"

namespace vexmo::ads {

// The builder is the caller's copy, so adding to it has no effect outside. Without a module the
// event is still logged.
void AdTracking::TrackEvent(TrackingParameters::Builder builder) {
  const TrackingParameters parameters = builder.WithMediationNetwork(MediationNetwork).Build();
  services::CoreLogger::Log(parameters.ToString(), "AdTracking");
  if (auto* events = backend::FindModule<backend::EventMethods>())
    events->LogCustomEvent(parameters.EventName, parameters.TrackVars);
}

}  // namespace vexmo::ads
