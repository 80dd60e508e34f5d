#pragma once

#include <string_view>
#include <vector>

#include "connector/Tracks.h"
#include "tracking/events/Assertions.h"

namespace vexmo::tracking {

// The way of a hand-written event to the backend. A feature with an event of its own calls EvaluateEvent with
// variables from AssertedTrackingVariables.
class TrackingMethods {
 public:
  // A value that breaks a rule is kept, and marked.
  static TrackedVariable AssertVariable(std::string_view key, const std::vector<StringAssertions>& rules,
                                        NullableText value);
  static TrackedVariable AssertVariable(std::string_view key, const std::vector<BoolAssertions>& rules, bool value);
  static TrackedVariable AssertVariable(std::string_view key, const std::vector<IntAssertions>& rules, int value);
  static TrackedVariable AssertVariable(std::string_view key, const std::vector<FloatAssertions>& rules, float value);

  static void EvaluateEvent(std::string_view eventName, const std::vector<TrackedVariable>& variables);
  static void LogEvent(std::string_view eventName, const connector::TrackVars& variables);
  static bool DoTrackEvent(std::string_view eventName);  // false when the server switched it off
};

}  // namespace vexmo::tracking
