#pragma once

#include "engine/Engine.h"
#include "engine/core/Clock.h"

namespace vexmo::support {

// Runs frames of this length until the time has passed; one at least.
inline void Pass(ManualClock& clock, double seconds, double frameLength) {
  double left = seconds;
  do {
    clock.Advance(frameLength);
    RunFrame();
  } while ((left -= frameLength) > 0.001);
}

}  // namespace vexmo::support
