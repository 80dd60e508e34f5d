#pragma once

#include <string>
#include <string_view>

namespace vexmo::privacy {

enum class ZephCenterEventType { ZephCenterOpen, ZephCenterClose, ToggleOn, ToggleOff, Interaction, Search };

// What the player did in the help and privacy centre, in words for statistics.
struct ZephCenterEventArgs {
  static constexpr std::string_view OpenValue = "open";
  static constexpr std::string_view CloseValue = "close";

  std::string Screen;
  std::string Element;
  std::string Value;  // of a search, what was looked for
  ZephCenterEventType Type;

  ZephCenterEventArgs(std::string_view element, ZephCenterEventType type);
  std::string ToString() const;
};

}  // namespace vexmo::privacy
