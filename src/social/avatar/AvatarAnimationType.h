#pragma once

#include <array>
#include <string_view>
#include <utility>

namespace vexmo::social {

// The names are also those of the states of a frame's animator.
enum class AvatarAnimationType { Win, Lose, Wink, Excited };
constexpr auto Enumerators(AvatarAnimationType) {
  using enum AvatarAnimationType;
  return std::to_array<std::pair<std::string_view, AvatarAnimationType>>(
      {{"Win", Win}, {"Lose", Lose}, {"Wink", Wink}, {"Excited", Excited}});
}

}  // namespace vexmo::social
