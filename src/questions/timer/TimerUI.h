#pragma once

#include "engine/objects/Component.h"

namespace vexmo::questions {

// Shows how much of a question's time is left, from 1 down to 0.
class TimerUI : public Component {
 public:
  void ResetUI() { UpdateTimer(1); }
  virtual void UpdateTimer(float normalizedTime) = 0;
};

}  // namespace vexmo::questions
