#pragma once

#include "engine/objects/Component.h"

namespace vexmo::ui {

// The balances that come in at the top when a reward is about to fly to them: on the reward canvas of the view system.
class RewardCanvas : public Component {
 public:
  // With autoClose they leave after the next change of a balance.
  virtual void ShowCurrencyTarget(bool autoClose, Action<> onShown) = 0;
};

}  // namespace vexmo::ui
