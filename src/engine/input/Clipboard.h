#pragma once

#include <string>

namespace vexmo {

// The device's, or one of our own where there is no window.
class Clipboard {
 public:
  static std::string Text();
  static void SetText(const std::string& text);
};

}  // namespace vexmo
