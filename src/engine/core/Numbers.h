#pragma once

#include <charconv>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

namespace vexmo {

// To the nearest whole number, halves to the even one.
double RoundHalfToEven(double value);
float RoundHalfToEven(float value);

// The fraction is dropped. What is no number gives 0, what is too large the largest there is.
int ToInt(double value);
int64_t ToInt64(double value);

// Unlike std::clamp this may be given an upper bound below the lower one; a value between them gives the upper.
template <class T>
constexpr T Clamp(T value, std::type_identity_t<T> low, std::type_identity_t<T> high) {
  return value < low ? low : value > high ? high : value;
}

// With a decimal point, whatever the player's culture, and no more digits than it takes to read the same value again.
std::string NumberText(double value);
std::string NumberText(float value);

// The whole text must be one number; blanks around it and a leading "+" are allowed.
std::optional<double> ParseDouble(std::string_view text);

std::string_view NumberIn(std::string_view text);  // without those blanks and that sign

template <class Integer = int>
std::optional<Integer> ParseInteger(std::string_view text) {
  text = NumberIn(text);
  Integer value{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return value;
}

}  // namespace vexmo
