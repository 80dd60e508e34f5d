#pragma once

#include <optional>
#include <string_view>
#include <utility>

namespace vexmo {

// An enumeration whose names are data (sounds found by name, settings in view files) has a function beside it:
//   constexpr auto Enumerators(Side) {
//     return std::to_array<std::pair<std::string_view, Side>>({{"Left", Side::Left}});
//   }
template <class E>
concept HasEnumerators = requires { Enumerators(E{}); };

template <HasEnumerators E>
constexpr std::string_view NameOf(E value) {
  for (const auto& [name, each] : Enumerators(E{}))
    if (each == value) return name;
  return {};
}

template <HasEnumerators E>
constexpr std::optional<E> FromName(std::string_view text) {
  for (const auto& [name, each] : Enumerators(E{}))
    if (name == text) return each;
  return std::nullopt;
}

}  // namespace vexmo
