/*
 * Maps points of a plane to where they are seen, by a 3 by 3 matrix whose third row gives the
 * distance to divide by, and also inverts and chains such mappings.
 */
#include "engine/screen/Projection.h"

namespace vexmo {

std::optional<Vector2> Projection::operator()(Vector2 point) const {
  const auto row = [&](size_t i) { return _rows[i][0] * point.x + _rows[i][1] * point.y + _rows[i][2]; };
  const double distance = row(2);
  // Keeps the division away from zero too. An inverse of all zeros ends here for every finite
  // point.
  if (distance < 1e-3) return std::nullopt;
  return Vector2{static_cast<float>(row(0) / distance), static_cast<float>(row(1) / distance)};
}

std::optional<Rect> Projection::BoundsOf(const Rect& area) const {
  std::optional<Rect> bounds;
  // Corners are enough, since straight edges stay straight while all of them lie before the eye.
  for (const Vector2 corner : {area.Min(), Vector2{area.Max().x, area.y}, area.Max(), Vector2{area.x, area.Max().y}}) {
    const auto seen = (*this)(corner);
    if (!seen) return std::nullopt;
    const Rect point{seen->x, seen->y, 0, 0};
    bounds = Union(bounds.value_or(point), point);
  }
  return bounds;
}

Projection Projection::Inverse() const {
  const auto cofactor = [this](size_t row, size_t column) {
    // Going round in a circle puts the sign in already, so no alternating minus is needed.
    const auto &next = _rows[(row + 1) % 3], &last = _rows[(row + 2) % 3];
    return next[(column + 1) % 3] * last[(column + 2) % 3] - next[(column + 2) % 3] * last[(column + 1) % 3];
  };
  const double determinant = _rows[0][0] * cofactor(0, 0) + _rows[0][1] * cofactor(0, 1) + _rows[0][2] * cofactor(0, 2);
  Rows inverse{};
  if (std::abs(determinant) < 1e-6) return Projection(inverse);
  // The determinant also sets the sign: a point at distance 2 comes back with 0.5, where a
  // mirrored plane would otherwise give a negative distance and be refused.
  for (size_t row = 0; row < 3; ++row)
    for (size_t column = 0; column < 3; ++column) inverse[row][column] = cofactor(column, row) / determinant;
  return Projection(inverse);
}

Projection operator*(const Projection& second, const Projection& first) {
  Projection::Rows rows{};
  for (size_t row = 0; row < 3; ++row)
    for (size_t column = 0; column < 3; ++column)
      for (size_t i = 0; i < 3; ++i) rows[row][column] += second._rows[row][i] * first._rows[i][column];
  return Projection(rows);
}

}  // namespace vexmo
