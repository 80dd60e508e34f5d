/*
 * Turns single JSON values into plain C++ ones, taking numbers and their texts for one another,
 * and throws a JsonError for the rest. FromJson calls these for its simplest types and adds the
 * member names to an error on its way out.
 */
#include "engine/data/Fields.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>

#include "engine/core/Numbers.h"

namespace vexmo::fields {

namespace {
template <class Number>
Number Parse(const Json& json, std::string_view expected) {
  // The callers have checked that this is a string; get_ref throws for another kind.
  const auto& text = json.get_ref<const std::string&>();
  Number value{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The whole text must be used up, so "12x" is refused. from_chars also accepts "inf" and "nan",
  // which the last test turns away.
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(value)) Refuse(json, expected);
  return value;
}
}  // namespace

void Refuse(const Json& json, std::string_view expected) {
  throw JsonError(": expected " + std::string(expected) + ", got " + JsonText(json).substr(0, 60));
}

void RefuseMember(std::string_view name, const JsonError& inside) {
  const std::string_view rest = inside.what();
  // The way grows from the inside out: ": expected" becomes "x: expected", then "pos.x: expected".
  throw JsonError(fmt::format("{}{}{}", name, rest.starts_with(':') ? "" : ".", rest));
}

bool IsName(const Json& json) { return json.is_string() && !ParseInteger<int64_t>(json.get_ref<const std::string&>()); }

bool ToBool(const Json& json) {
  if (json.is_boolean()) return json.get<bool>();
  if (json.is_number_integer()) return json.get<int64_t>() != 0;
  if (json.is_string()) {
    const auto& text = json.get_ref<const std::string&>();
    if (text == "true" || text == "True") return true;
    if (text == "false" || text == "False") return false;
  }
  Refuse(json, "true or false");
}

std::string ToText(const Json& json) {
  if (json.is_string()) return json.get<std::string>();
  if (json.is_primitive()) return JsonText(json);
  Refuse(json, "a text");
}

int64_t ToInteger(const Json& json) {
  // Unsigned numbers count as integers too, and one above the signed range would come out
  // negative.
  const bool isTooLarge = json.is_number_unsigned() && !std::in_range<int64_t>(json.get<uint64_t>());
  if (json.is_number_integer() && !isTooLarge) return json.get<int64_t>();
  if (json.is_number_float()) {
    const double value = json.get<double>();
    // 3.0 passes as 3. The bound keeps the cast defined, and NaN fails the first comparison.
    if (value == std::trunc(value) && std::abs(value) < 0x1p63) return static_cast<int64_t>(value);
  }
  if (json.is_string()) return Parse<int64_t>(json, "a whole number");
  Refuse(json, "a whole number");
}

double ToReal(const Json& json) {
  if (json.is_number()) return json.get<double>();
  if (json.is_string()) return Parse<double>(json, "a number");
  Refuse(json, "a number");
}

// Goes through the number's text, as a direct conversion would keep the float's rounding error;
// that is only the fallback.
double Widen(float value) { return ParseDouble(NumberText(value)).value_or(value); }

}  // namespace vexmo::fields
