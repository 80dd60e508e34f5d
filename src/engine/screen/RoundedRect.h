#pragma once

#include <array>
#include <vector>

#include "engine/core/Geometry.h"

namespace vexmo {

// A rectangle with round corners, wherever a matrix puts it on the canvas. Places and lengths are the canvas's.
class RoundedRect {
 public:
  // The radii from the upper left corner clockwise.
  RoundedRect(const Rect& area, const std::array<float, 4>& radii, const Matrix& matrix);

  float DistanceTo(Vector2 point) const;  // from its edge; below 0 inside
  bool Contains(Vector2 point) const { return DistanceTo(point) <= 0; }
  // Points round it, so far outside its edge: as many at every distance.
  std::vector<Vector2> Outline(float distance) const;

 private:
  Vector2 _half;
  std::array<float, 4> _radii;
  Matrix _toCanvas, _toOwn;  // its own space begins in its middle
  float _stretch;
};

}  // namespace vexmo
