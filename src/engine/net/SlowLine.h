#pragma once

#include <functional>
#include <string>

namespace vexmo {

// For a game that is played by a program: an answer that has come is held back, while the game's time goes on.
class SlowLine {
 public:
  // How many seconds the answer from this address takes. Until the process is reset.
  static void Use(std::function<double(const std::string& url)> delay);
  static bool HoldsAnswer();
};

}  // namespace vexmo
