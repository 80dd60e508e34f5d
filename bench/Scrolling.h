#pragma once

#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/canvas/ListView.h"

namespace vexmo::bench {

// A frame an iteration, in each of which the list moves on; it turns at its ends.
inline void ScrollToAndFro(benchmark::State& state, ListView& list) {
  float way = 37;
  for (auto _ : state) {
    if (const float next = list.ScrollPosition() + way; next < 0 || next > list.ScrollSize()) way = -way;
    list.SetScrollPosition(list.ScrollPosition() + way);
    RunFrame();
  }
}

}  // namespace vexmo::bench
