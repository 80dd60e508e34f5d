/*
 * Describes rules as data: a selected assertion and, for texts and numbers, the list it works
 * with. Assert judges one value against one rule, and Fields names the members for the field
 * table.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/data/Fields.h"

// What the schema may demand of a variable's value.
namespace vexmo::tracking::typed {

using Decimal = long double;

struct StringAssertions {
  // The first enumerator is what a default rule selects, so a StringAssertions left as it is looks
  // in an empty list and refuses all texts.
  enum class AvailableAssertions { PossibleValues, IsNotEmpty };

  AvailableAssertions SelectedAssertion = {};
  std::vector<std::string> StringList;

  bool Assert(std::string_view value) const;

  static constexpr auto Fields() {
    return FieldTable(Field("SelectedAssertion", &StringAssertions::SelectedAssertion),
                      Field("StringList", &StringAssertions::StringList));
  }
};

struct BoolAssertions {
  enum class AvailableAssertions { IsTrue, IsFalse };

  AvailableAssertions SelectedAssertion = {};

  // IsTrue accepts true; with IsFalse the right side is false, so false passes.
  bool Assert(bool value) const { return value == (SelectedAssertion == AvailableAssertions::IsTrue); }

  static constexpr auto Fields() { return FieldTable(Field("SelectedAssertion", &BoolAssertions::SelectedAssertion)); }
};

// A bound holds against every entry of the list. Floats that differ by a millionth count as equal.
template <class Number>
struct NumberAssertions {
  // LessThanOrEqual comes first and is thus the default; with an empty List it accepts all
  // numbers.
  enum class AvailableAssertions { LessThanOrEqual, GreaterThanOrEqual, PossibleValues };

  AvailableAssertions SelectedAssertion = {};
  std::vector<Number> List;

  bool Assert(Number value) const;

  // The list's field name depends on Number, so int64_t uses "LongList" where int uses "IntList".
  static constexpr auto Fields() {
    const char* list = std::is_same_v<Number, int>       ? "IntList"
                       : std::is_same_v<Number, int64_t> ? "LongList"
                       : std::is_same_v<Number, float>   ? "FloatList"
                                                         : "DecimalList";
    return FieldTable(Field("SelectedAssertion", &NumberAssertions::SelectedAssertion),
                      Field(list, &NumberAssertions::List));
  }
};

using IntAssertions = NumberAssertions<int>;
using LongAssertions = NumberAssertions<int64_t>;
using FloatAssertions = NumberAssertions<float>;
using DecimalAssertions = NumberAssertions<Decimal>;

}  // namespace vexmo::tracking::typed
