#pragma once

#include "engine/core/Function.h"

namespace vexmo::tracking {

// Finds out whether the outside services can start. If they can't, their wrappers wait for the rest of the run.
class SdkAppWrapper {
 public:
  static void Init();
  static bool IsAvailable();

  static void AddOnAvailable(const Action<>& handler);  // runs at once when they are available already
};

}  // namespace vexmo::tracking
