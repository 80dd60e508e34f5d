#pragma once

#include <memory>

#include "engine/core/Frame.h"
#include "engine/core/Function.h"

namespace vexmo {

// A call that the frame loop makes later, unless it is cancelled or its owner is gone by then. Copies name the same
// call. A call due at once still comes with a later frame.
class DelayedCall {
 public:
  static DelayedCall After(double seconds, Action<> call, TimeKind time = TimeKind::Unscaled);
  // First after `seconds`, then again every `interval` until it is cancelled.
  static DelayedCall Every(double seconds, double interval, Action<> call, TimeKind time = TimeKind::Unscaled);

  void Cancel();
  bool IsPending() const;

  static void CancelAllOf(const Owner* owner);
  static void Step(const Frame& frame);

 private:
  struct Entry;
  std::weak_ptr<Entry> _entry;
};

}  // namespace vexmo
