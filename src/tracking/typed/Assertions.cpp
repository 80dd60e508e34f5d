/*
 * Decides whether a value meets one rule, by comparing it with the entries of the rule's list.
 */
#include "tracking/typed/Assertions.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace vexmo::tracking::typed {

namespace {

template <class Number>
bool AreEqual(Number a, Number b) {
  return a == b;
}

// Chosen over the template for float. The tolerance grows with the values: 1000 and 1000.0005 are
// equal, as it is about 0.001 there. The denorm_min floor keeps 0 equal to 0, since the comparison
// is strict.
bool AreEqual(float a, float b) {
  return std::abs(a - b) <
         std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
}

}  // namespace

bool StringAssertions::Assert(std::string_view value) const {
  if (SelectedAssertion == AvailableAssertions::IsNotEmpty) return !value.empty();
  return std::ranges::find(StringList, value) != StringList.end();
}

// With an empty list both bounds pass and PossibleValues fails.
template <class Number>
bool NumberAssertions<Number>::Assert(Number value) const {
  switch (SelectedAssertion) {
    case AvailableAssertions::LessThanOrEqual:
      return std::ranges::none_of(List, [&](Number entry) { return value > entry && !AreEqual(value, entry); });
    case AvailableAssertions::GreaterThanOrEqual:
      return std::ranges::none_of(List, [&](Number entry) { return value < entry && !AreEqual(value, entry); });
    case AvailableAssertions::PossibleValues:
      return std::ranges::any_of(List, [&](Number entry) { return AreEqual(value, entry); });
  }
  return true;
}

// Assert is defined in this source file, so each number type in use needs its instantiation here.
template struct NumberAssertions<int>;
template struct NumberAssertions<int64_t>;
template struct NumberAssertions<float>;
template struct NumberAssertions<Decimal>;

}  // namespace vexmo::tracking::typed
