/*
 * Rebuilds the standard part of the schema, indexes it by name and finds parameters by id, giving
 * ids to those that lack one on the way.
 */
#include "tracking/spare/TrackingConfig.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "tracking/typed/schema/StandardEvents.h"

namespace vexmo::tracking::typed {

namespace {

template <class Definition>
std::map<std::string, Definition> ByName(const std::vector<Definition>& definitions, std::string Definition::*name) {
  std::map<std::string, Definition> byName;
  for (const Definition& definition : definitions) byName.emplace(definition.*name, definition);
  return byName;
}

}  // namespace

void TrackingConfig::SetStandardEvents() {
  // These maps hold copies and must be taken before the lists are cleared, or AddStandardEvents
  // would have no old records to draw on.
  const auto oldEvents = GetTrackingEventsByName();
  const auto oldParameters = GetTrackingParametersByName();
  StandardTrackingEvents.clear();
  StandardTrackingParameters.clear();
  StandardEvents::AddStandardEvents(StandardTrackingEvents, StandardTrackingParameters, oldEvents, oldParameters);
}

std::map<std::string, TrackingEvent> TrackingConfig::GetTrackingEventsByName() const {
  return ByName(StandardTrackingEvents, &TrackingEvent::EventName);
}

std::map<std::string, TrackingParameter> TrackingConfig::GetTrackingParametersByName() const {
  return ByName(StandardTrackingParameters, &TrackingParameter::Key);
}

TrackingParameter* TrackingConfig::GetParameterFromId(std::string_view id) {
  // An empty id would otherwise match the first parameter that has none.
  if (id.empty()) return nullptr;
  for (auto* parameters : {&TrackingParameters, &StandardTrackingParameters})
    for (TrackingParameter& parameter : *parameters) {
      // The pointer leads into the vector, so it holds until that list is changed in size.
      if (parameter.UniqueId == id) return &parameter;
      // A parameter without an id can't be the one sought; it gets an id and the search goes on.
      if (!parameter.UniqueId.empty()) continue;
      parameter.SetUniqueId();
      Log::Information("UniqueId is null for parameter {}. Applying new id {}", parameter.Key, parameter.UniqueId);
    }
  return nullptr;
}

const Register<TrackingConfig> registered;

}  // namespace vexmo::tracking::typed
