/*
 * Declares the checks and steps that a typed event passes on its way to the upload. An
 * AssertVariable overload takes a value with its assertions and gives a TrackedVariable, or none
 * if there is nothing to send; Check does their common work. The list of results then goes to
 * EvaluateAndSubmitEvent, which ends in SubmitEvent.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "connector/Tracks.h"
#include "tracking/typed/Assertions.h"

namespace vexmo::tracking::typed {

struct TrackedVariable {
  std::string key;
  std::string value;
  bool dataValid = true;
};

// The way of a typed event to the upload: its variables are checked, it is marked, and it goes unless the server
// switched it off. Invalid data never stops an event.
class TrackingMethods {
 public:
  using Variable = std::optional<TrackedVariable>;
  using Variables = std::vector<Variable>;

  // None for an empty text or optional.
  static Variable AssertVariable(std::string_view key, const std::vector<StringAssertions>& assertions,
                                 std::string_view value);
  // Takes an exact bool only. With a plain bool parameter and {} as assertions, a string literal
  // would land here, since pointer to bool beats the conversion to string_view.
  static Variable AssertVariable(std::string_view key, const std::vector<BoolAssertions>& assertions,
                                 std::same_as<bool> auto value) {
    return Check(key, assertions, value);
  }
  // Value and assertions must agree on Number: an int with assertions for int64_t does not
  // compile. bool is shut out by name because it counts as arithmetic.
  template <class Number>
    requires(std::is_arithmetic_v<Number> && !std::same_as<Number, bool>)
  static Variable AssertVariable(std::string_view key, const std::vector<NumberAssertions<Number>>& assertions,
                                 Number value) {
    return Check(key, assertions, value);
  }
  template <class Value>
  using AssertionsOf = std::conditional_t<std::same_as<Value, bool>, BoolAssertions, NumberAssertions<Value>>;
  // AssertionsOf hides Value from deduction, so the type comes from the optional alone and the
  // assertions must fit it.
  template <class Value>
  static Variable AssertVariable(std::string_view key, const std::vector<AssertionsOf<Value>>& assertions,
                                 const std::optional<Value>& value) {
    return value ? AssertVariable(key, assertions, *value) : std::nullopt;
  }

  // Throws std::invalid_argument for a key that comes twice.
  static void EvaluateAndSubmitEvent(const std::string& eventName, const Variables& trackedVariables);
  static void SubmitEvent(const std::string& eventName, const connector::TrackVars& trackVars);
  static bool ShouldTrackEvent(const std::string& eventName);
  static void DebugEvent(const std::string& eventName, const connector::TrackVars& trackVars);

 private:
  // Stops at the first assertion that fails, so a variable is logged at most once. With no
  // assertions the value counts as valid.
  template <class Assertions, class Value>
  static Variable Check(std::string_view key, const std::vector<Assertions>& assertions, Value value) {
    TrackedVariable variable{std::string(key), TextOf(value)};
    for (const Assertions& assertion : assertions)
      if (!assertion.Assert(value)) return Invalid(std::move(variable));
    return variable;
  }
  static std::string TextOf(const auto& value) { return *connector::TrackText(value); }
  static std::string TextOf(Decimal value) { return TextOf(double(value)); }
  static TrackedVariable Invalid(TrackedVariable variable);
};

}  // namespace vexmo::tracking::typed
