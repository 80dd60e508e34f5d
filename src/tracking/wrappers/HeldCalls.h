#pragma once

#include <deque>
#include <functional>
#include <utility>

#include "engine/core/Guarded.h"

namespace vexmo::tracking {

// Calls that wait for a service to start. It may never do so, so only the latest are kept.
class HeldCalls {
 public:
  static constexpr size_t Capacity = 1000;

  void Add(std::function<void()> call) {
    if (_calls.size() == Capacity) _calls.pop_front();
    _calls.push_back(std::move(call));
  }
  // One that fails doesn't keep the others, or the service, from starting.
  void Replay() {
    for (const auto& call : std::exchange(_calls, {})) Guarded("held call", call);
  }

 private:
  std::deque<std::function<void()>> _calls;
};

}  // namespace vexmo::tracking
