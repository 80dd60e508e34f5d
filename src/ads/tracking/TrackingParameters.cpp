#include "ads/tracking/TrackingParameters.h"

#include "backend/HubModules.h"
#include "backend/events/EventMethods.h"
#include "services/core/CoreLogger.h"

namespace vexmo::ads {

std::string TrackingParameters::ToString() const {
  std::string text = "TrackingParameters: " + EventName + "\n";
  for (const auto& [key, value] : TrackVars.BackingMap())
    text += fmt::format("Key: {} | Value: {}", key, value.value_or(""));
  return text;
}

void AdTracking::TrackEvent(TrackingParameters::Builder builder) {
  const TrackingParameters parameters = builder.WithMediationNetwork(MediationNetwork).Build();
  services::CoreLogger::Log(parameters.ToString(), "AdTracking");
  if (auto* events = backend::FindModule<backend::EventMethods>())
    events->LogCustomEvent(parameters.EventName, parameters.TrackVars);
}

}  // namespace vexmo::ads
