#pragma once

#include "engine/canvas/Shape.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo {

// Cuts everything below its object off at its edges, for the eye and the finger.
class Mask : public Component {
 public:
  static constexpr auto role = CanvasRole::Mask;

  Radii Radius;  // round corners cost a sheet to draw on; an image can round its own for nothing

  static constexpr auto Fields() { return FieldTable(Field("radius", &Mask::Radius)); }
};

}  // namespace vexmo
