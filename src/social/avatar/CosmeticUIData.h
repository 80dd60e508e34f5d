#pragma once

#include "social/avatar/catalogue/Requirement.h"

namespace vexmo::social {

// An item or theme that the player has picked in the avatar editor.
struct CosmeticUIData {
  static constexpr std::string_view ThemeType = "Theme";

  std::string Id;
  std::string Type;     // the item's type, or ThemeType
  std::string ColorId;  // empty for a theme
  std::vector<Requirement> Requirements;
};

}  // namespace vexmo::social
