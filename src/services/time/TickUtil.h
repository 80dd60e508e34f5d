#pragma once

#include <cstdint>

namespace vexmo::services {

// Real milliseconds since the server last told the time. They go on while the game is suspended.
class TickUtil {
 public:
  static int64_t GetRealMsSinceStartup();
  static int64_t GetCurrentGlobalTick();
  static void Reset(int64_t passed = 0);  // with each settings response, or so long after an earlier run's
};

}  // namespace vexmo::services
