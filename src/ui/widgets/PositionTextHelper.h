/*
 * Writes a position with a hash sign in front: 3 becomes "#3".
 */
#pragma once

#include <fmt/format.h>

namespace vexmo::ui {

struct PositionTextHelper {
  static std::string GetPositionString(int position) { return fmt::format("#{}", position); }
};

}  // namespace vexmo::ui
