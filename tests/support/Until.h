#pragma once

#include <chrono>
#include <thread>

#include "engine/core/Clock.h"

namespace vexmo::support {

// Runs frames, each a tenth of a second of the game's time, until it is so; false when it takes too long. Others do
// their part meanwhile, so a little real time passes too.
template <class Condition, class Frame>
bool RunUntil(ManualClock& clock, const Condition& isSo, const Frame& runFrame) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
  while (!isSo()) {
    if (std::chrono::steady_clock::now() > end) return false;
    clock.Advance(0.1);
    runFrame();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return true;
}

}  // namespace vexmo::support
