#pragma once

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Projection.h"

namespace vexmo {

// Shows its object, with all below it, as a card in space: its turns about x and y and its depth are seen in
// perspective, also by the finger. From behind it is mirrored. While it lies flat it costs nothing.
class Perspective : public Component {
 public:
  static constexpr auto role = CanvasRole::Perspective;

  float Distance = 2400;  // of the eye: at this depth the card is half as large
  Vector2 Eye;            // from the pivot, in the parent's units: where it shrinks to as it recedes

  // From where it would lie on the canvas if it were flat to where it is seen. None while it is flat.
  std::optional<Projection> Seen(const Matrix& parentToCanvas) const;

  static constexpr auto Fields() {
    return FieldTable(Field("distance", &Perspective::Distance), Field("eye", &Perspective::Eye));
  }
};

}  // namespace vexmo
