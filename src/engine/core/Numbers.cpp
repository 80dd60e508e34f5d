#include "engine/core/Numbers.h"

#include <fmt/format.h>

#include <cmath>
#include <limits>

#include "engine/core/Strings.h"

namespace vexmo {

namespace {
template <class Integer>
Integer Truncated(double value) {
  if (std::isnan(value)) return 0;
  // The largest 64-bit number has no exact double; the one above it has.
  if (value >= -double(std::numeric_limits<Integer>::min())) return std::numeric_limits<Integer>::max();
  if (value <= double(std::numeric_limits<Integer>::min())) return std::numeric_limits<Integer>::min();
  return Integer(value);
}
}  // namespace

// The rounding mode of the process is never changed from its default, which is this one.
double RoundHalfToEven(double value) { return std::nearbyint(value); }
float RoundHalfToEven(float value) { return std::nearbyint(value); }

int ToInt(double value) { return Truncated<int>(value); }
int64_t ToInt64(double value) { return Truncated<int64_t>(value); }

std::string NumberText(double value) { return UpperCase(fmt::format("{}", value)); }
std::string NumberText(float value) { return UpperCase(fmt::format("{}", value)); }

std::optional<double> ParseDouble(std::string_view text) {
  text = NumberIn(text);
  double value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(value)) return std::nullopt;
  return value;
}

std::string_view NumberIn(std::string_view text) {
  text = Trim(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  return text;
}

}  // namespace vexmo
