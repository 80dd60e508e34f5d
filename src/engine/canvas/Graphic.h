#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo {

class Painter;

// Something drawn in its object's rectangle. The picture it makes is its own matter; where it lands, how far it shows
// through and what cuts it off are the canvas's.
class Graphic : public Component {
 public:
  const vexmo::Colour& Colour() const { return _colour; }
  void SetColour(const vexmo::Colour& colour) { _colour = colour; }
  float Alpha() const { return _colour.a; }
  void SetAlpha(float alpha) { _colour.a = alpha; }

  // Whether a touch on it stays with it or goes to what lies below.
  bool TakesTouches() const { return _takesTouches; }
  void SetTakesTouches(bool takesTouches) { _takesTouches = takesTouches; }

  // In the object's own space: the painter already stands in it.
  virtual void Draw(Painter& painter) = 0;

  // What layouts ask for; below 0 when it doesn't care.
  virtual Vector2 PreferredSize() const { return {-1, -1}; }

  static constexpr auto Fields() {
    return FieldTable(Field("colour", &Graphic::_colour), Field("touches", &Graphic::_takesTouches));
  }

 protected:
  vexmo::Colour _colour;
  bool _takesTouches = true;
};

}  // namespace vexmo
