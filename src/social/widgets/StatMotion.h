#pragma once

#include "engine/motion/Tween.h"

namespace vexmo::social {

// How all statistics count up.
struct StatMotion {
  static constexpr double Duration = 2;

  static Tween& Eased(Tween&& tween, double delay = 0) { return tween.Ease(Ease::InOutExpo).Delay(delay); }
};

}  // namespace vexmo::social
