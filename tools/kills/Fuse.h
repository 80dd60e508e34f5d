#pragma once

#include <functional>

namespace vexmo::kills {

// Counts the moments at which the device's files change: just before each write takes effect, and just after.
struct Fuse {
  static void OnBurntDown(std::function<void()> call);
  static void Light(int moments);  // unless it burns down sooner already
  static void PutOut();
};

}  // namespace vexmo::kills
