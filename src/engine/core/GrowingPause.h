#pragma once

#include <algorithm>

#include "engine/core/DelayedCall.h"

namespace vexmo {

// Between tries of something that the server refused for no reason of ours.
class GrowingPause {
 public:
  void CallLater(Action<> call) {
    _call.Cancel();
    _call = DelayedCall::After(_seconds, std::move(call));
    _seconds = std::min(2 * _seconds, Longest);
  }
  void Cancel() {
    _call.Cancel();
    _seconds = First;
  }

 private:
  static constexpr double First = 5, Longest = 120;

  DelayedCall _call;
  double _seconds = First;
};

}  // namespace vexmo
