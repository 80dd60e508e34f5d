#pragma once

#include <array>

#include "engine/core/Geometry.h"

namespace vexmo {

// How a plane is seen from one point: a matrix with a third row, by which the other two are divided.
class Projection {
 public:
  using Rows = std::array<std::array<double, 3>, 3>;

  explicit Projection(const Rows& rows) : _rows(rows) {}
  explicit Projection(const Matrix& flat) : _rows{{{flat.a, flat.c, flat.x}, {flat.b, flat.d, flat.y}, {0, 0, 1}}} {}

  // None for what lies behind the eye.
  std::optional<Vector2> operator()(Vector2 point) const;
  // The smallest upright rectangle round what is seen of an area; none when it reaches behind the eye.
  std::optional<Rect> BoundsOf(const Rect& area) const;
  // Of a plane seen from its edge, no point comes from anywhere.
  Projection Inverse() const;

  friend Projection operator*(const Projection& second, const Projection& first);

 private:
  Rows _rows;
};

}  // namespace vexmo
