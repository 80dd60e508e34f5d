#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::ads {

// Examples of listening to a format: after Init they log all that it says.

class InterstitialListeners : public Component {
 public:
  void Init();
};

class RewardedListeners : public Component {
 public:
  void Init();
};

}  // namespace vexmo::ads
