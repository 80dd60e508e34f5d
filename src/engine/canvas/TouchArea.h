#pragma once

#include "engine/canvas/Graphic.h"

namespace vexmo {

// Nothing to see, but it takes touches: the ground of a list, a sheet that keeps taps from what lies behind.
class TouchArea : public Graphic {
 public:
  void Draw(Painter&) override {}
};

}  // namespace vexmo
