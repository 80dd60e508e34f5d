/*
 * Describes checks as data: a kind of rule and the values it compares with, which Assert applies
 * to one value. String, number and bool rules share that method, so their lists can be treated
 * alike.
 */
#pragma once

#include <algorithm>
#include <vector>

#include "tracking/events/TrackedVariable.h"

namespace vexmo::tracking {

// The rules that a variable's value is held to.

struct StringAssertions {
  enum class AvailableAssertions { PossibleValues, IsNotEmpty };

  AvailableAssertions selectedAssertion = AvailableAssertions::PossibleValues;
  std::vector<std::string> values = {};

  bool Assert(const NullableText& value) const {
    if (selectedAssertion == AvailableAssertions::IsNotEmpty) return value && !value->empty();
    // With no values listed nothing passes, and a default-made rule is in that state.
    return std::ranges::count(values, value) > 0;
  }
};

template <class Number>
struct NumberAssertions {
  enum class AvailableAssertions { LessThanOrEqual, GreaterThanOrEqual, PossibleValues };

  AvailableAssertions selectedAssertion = AvailableAssertions::LessThanOrEqual;
  std::vector<Number> values = {};  // a bound holds for every one of them

  bool Assert(Number value) const {
    if (selectedAssertion == AvailableAssertions::PossibleValues) return std::ranges::count(values, value) > 0;
    const bool isUpperBound = selectedAssertion == AvailableAssertions::LessThanOrEqual;
    // An upper bound of 6 lets 6 through and stops 7. With several bounds the tightest decides,
    // and with none every value passes.
    return std::ranges::none_of(values, [&](Number bound) { return isUpperBound ? bound < value : bound > value; });
  }
};
using IntAssertions = NumberAssertions<int>;
using FloatAssertions = NumberAssertions<float>;

struct BoolAssertions {
  bool Assert(bool) const { return true; }
};

}  // namespace vexmo::tracking
