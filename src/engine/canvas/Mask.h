#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo {

// Cuts everything below its object off at its edges, for the eye and the finger.
class Mask : public Component {
 public:
  static constexpr auto role = CanvasRole::Mask;
};

}  // namespace vexmo
