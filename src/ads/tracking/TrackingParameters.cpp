/*
 * Writes an event as text for the log, its name first and then its variables.
 */
#include "ads/tracking/TrackingParameters.h"

#include <fmt/format.h>

namespace vexmo::ads {

std::string TrackingParameters::ToString() const {
  std::string text = "TrackingParameters: " + EventName + "\n";
  // A variable without a value looks the same here as one with an empty text.
  for (const auto& [key, value] : TrackVars.BackingMap())
    text += fmt::format("Key: {} | Value: {}", key, value.value_or(""));
  return text;
}

}  // namespace vexmo::ads
