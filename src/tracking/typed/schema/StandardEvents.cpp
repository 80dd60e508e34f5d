/*
 * Turns the standard record schemas into event and parameter definitions. Each record becomes an
 * event with a snake-case name, and its properties become references, by id, to parameters in a
 * list that the events share. Ids found in the old maps are carried over, so a regenerated
 * definition can still be recognised, and the rest get new ones.
 */
#include "tracking/typed/schema/StandardEvents.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace vexmo::tracking::typed {

namespace {

// Looks in the shared list first, then in the old map, and only then makes a new parameter. The
// reference points into the vector and may dangle after the next push_back, so the caller takes
// the id from it at once.
const TrackingParameter& FindOrAdd(const RecordProperty& property, std::vector<TrackingParameter>& parameters,
                                   const std::map<std::string, TrackingParameter>& oldParameters) {
  const std::string key(property.key);
  if (const auto known = std::ranges::find(parameters, key, &TrackingParameter::Key); known != parameters.end())
    return *known;
  const auto old = oldParameters.find(key);
  parameters.push_back(old != oldParameters.end() ? old->second : TrackingParameter(key, StandardEvents::StandardKey));
  // An old parameter keeps its id and its other fields, but the schema decides its type anew.
  parameters.back().ParameterType = StandardEvents::GetParameterTypeFrom(property.type);
  return parameters.back();
}

}  // namespace

void StandardEvents::AddStandardEvents(std::vector<TrackingEvent>& events, std::vector<TrackingParameter>& parameters,
                                       const std::map<std::string, TrackingEvent>& oldTrackingEventsByName,
                                       const std::map<std::string, TrackingParameter>& oldTrackingParametersByName) {
  for (const StandardRecord& record : StandardRecords()) {
    Log::Information("Generating event for [Zeph.Core.Tracking.Standard.{}]", record.name);
    const std::string name = ToSnakeCase(record.name);
    const auto old = oldTrackingEventsByName.find(name);
    TrackingEvent event(name, StandardKey, old != oldTrackingEventsByName.end() ? old->second.UniqueId : "");
    for (const RecordProperty& property : record.properties) {
      if (property.key == "eventName" || property.key == "core_hash") continue;
      event.TrackingEventParameters.push_back({FindOrAdd(property, parameters, oldTrackingParametersByName).UniqueId});
    }
    // An event already listed under this name wins over the new one; parameters added on the way
    // here stay in the list.
    if (std::ranges::count(events, name, &TrackingEvent::EventName) == 0) events.push_back(std::move(event));
  }
}

// Puts an underscore before each capital but a leading one, and leaves digits alone:
// HappeningTier1Started becomes happening_tier1_started. Neighbouring capitals are split too, so
// "AB" gives "a_b", while a text of one letter comes back unchanged.
std::string StandardEvents::ToSnakeCase(std::string_view text) {
  if (text.size() < 2) return std::string(text);
  std::string result;
  for (const char letter : text) {
    const bool isCapital = letter >= 'A' && letter <= 'Z';
    if (isCapital && !result.empty()) result += '_';
    result += isCapital ? char(letter - 'A' + 'a') : letter;
  }
  return result;
}

// Double, Guid, Timestamp and Enumeration have no ParameterType of their own, so they end up as
// String, like Text.
ParameterType StandardEvents::GetParameterTypeFrom(ValueType propertyType) {
  using enum ParameterType;
  for (const ParameterType type : {Bool, Int, Float, Long, Decimal})
    if (TrackingParameter::GetUnderneathType(type) == propertyType) return type;
  return String;
}

}  // namespace vexmo::tracking::typed
