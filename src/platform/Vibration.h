/*
 * Lets the game make the device vibrate, through an implementation that can be replaced.
 */
#pragma once

#include "platform/Replaceable.h"

namespace vexmo::platform {

class Vibration : public Replaceable<Vibration> {
 public:
  virtual void Vibrate() = 0;  // once, shortly

  static std::unique_ptr<Vibration> Make();
};

}  // namespace vexmo::platform
