/*
 * Pairs each value with its rules and hands both to TrackingMethods::AssertVariable, which makes
 * the variable. The rules are built anew on each call, and an empty list of them means that the
 * value is held to nothing.
 */
#include "tracking/events/AssertedTrackingVariables.h"

#include <fmt/ranges.h>

#include "tracking/events/TrackingMethods.h"

namespace vexmo::tracking {

TrackedVariable AssertedTrackingVariables::GetGenericString(Text key, NullableText value) {
  return TrackingMethods::AssertVariable(key, std::vector<StringAssertions>(), std::move(value));
}

TrackedVariable AssertedTrackingVariables::GetGenericInt(Text key, int value, int minimum, int maximum) {
  using enum IntAssertions::AvailableAssertions;
  // Both bounds are included: with 1 and 6, the values 1 and 6 pass, while 0 and 7 fail. The
  // default bounds are the limits of int and rule nothing out.
  const std::vector<IntAssertions> rules{{GreaterThanOrEqual, {minimum}}, {LessThanOrEqual, {maximum}}};
  return TrackingMethods::AssertVariable(key, rules, value);
}

TrackedVariable AssertedTrackingVariables::GetGenericBool(Text key, bool value) {
  return TrackingMethods::AssertVariable(key, std::vector<BoolAssertions>(), value);
}

TrackedVariable AssertedTrackingVariables::GetLongList(Text key, const std::vector<int64_t>& values) {
  // The values 3, 5 and 8 become "3,5,8", and an empty list becomes an empty string, which
  // Unchecked accepts.
  return Unchecked(key, fmt::to_string(fmt::join(values, ",")));
}

TrackedVariable AssertedTrackingVariables::GetStringList(Text key, const std::vector<std::string>& values) {
  return Unchecked(key, fmt::to_string(fmt::join(values, ",")));
}

TrackedVariable AssertedTrackingVariables::GetSeconds(float value) {
  // Zero seconds pass, and -0.5 fails.
  const FloatAssertions rule{FloatAssertions::AvailableAssertions::GreaterThanOrEqual, {0}};
  return TrackingMethods::AssertVariable("seconds", std::vector{rule}, value);
}

TrackedVariable AssertedTrackingVariables::NotEmpty(Text key, Text value) {
  const StringAssertions rule{StringAssertions::AvailableAssertions::IsNotEmpty};
  return TrackingMethods::AssertVariable(key, std::vector{rule}, std::string(value));
}

TrackedVariable AssertedTrackingVariables::OneOf(Text key, Text value, std::vector<std::string> possibleValues) {
  // Compared exactly, upper and lower case included.
  const StringAssertions rule{StringAssertions::AvailableAssertions::PossibleValues, std::move(possibleValues)};
  return TrackingMethods::AssertVariable(key, std::vector{rule}, std::string(value));
}

}  // namespace vexmo::tracking
