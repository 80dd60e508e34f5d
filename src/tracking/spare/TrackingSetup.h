#pragma once

#include <string>
#include <vector>

#include "tracking/events/Assertions.h"

namespace vexmo::tracking {

enum class VariableType { String, Bool, Int, Float };

struct TrackingVariable {
  static std::string NewId();

  std::string uniqueId = NewId();
  std::string key;
  VariableType variableType = VariableType::String;
  bool isOptional = false;
  bool customImplementation = false;
  // Only the list of the variable's type is filled.
  std::vector<StringAssertions> stringAssertions = {};
  std::vector<BoolAssertions> boolAssertions = {};
  std::vector<IntAssertions> intAssertions = {};
  std::vector<FloatAssertions> floatAssertions = {};
  std::string variableTooltip = {};
  std::string group = {};
};

struct TrackingEvent {
  static std::string NewId();

  std::string uniqueId = NewId();
  std::string eventName;
  std::vector<std::string> trackingVariables = {};  // their unique ids
  std::string eventTooltip = {};
  std::string group = {};
};

// Describes events and their variables for tools and analysts. The running game doesn't read it.
struct TrackingSetup {
  TrackingSetup() { SetDefault(); }

  // Puts back each built-in definition that is missing, at its own place.
  void SetDefault();

  std::string methodsScriptFolder;
  std::vector<TrackingEvent> trackingEvents;
  std::vector<TrackingVariable> trackingVariables;
};

}  // namespace vexmo::tracking
