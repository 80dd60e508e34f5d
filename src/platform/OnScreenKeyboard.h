#pragma once

#include "platform/Replaceable.h"

namespace vexmo::platform {

// The keyboard that a phone lays over the lower part of its screen.
class OnScreenKeyboard : public Replaceable<OnScreenKeyboard> {
 public:
  virtual float CoveredShare() = 0;  // of the screen's height; 0 while it is hidden

  static std::unique_ptr<OnScreenKeyboard> Make();
};

}  // namespace vexmo::platform
