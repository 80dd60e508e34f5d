/*
 * Measures how far a point lies from a rounded rectangle and traces outlines round it. Both work
 * in a space of the rectangle's own with the origin in its middle: points go in through _toOwn and
 * come out through _toCanvas, while _stretch, one factor for all directions, converts lengths.
 */
#include "engine/screen/RoundedRect.h"

#include <numbers>

namespace vexmo {

RoundedRect::RoundedRect(const Rect& area, const std::array<float, 4>& radii, const Matrix& matrix)
    : _half(area.Size() * 0.5f),
      _radii(radii),
      _toCanvas(matrix * Matrix{1, 0, 0, 1, area.Centre().x, area.Centre().y}),
      _toOwn(_toCanvas.Inverse()),
      _stretch(std::sqrt(std::abs(matrix.a * matrix.d - matrix.b * matrix.c))) {
  for (float& radius : _radii) radius = std::max(0.f, std::min({radius, _half.x, _half.y}));
}

float RoundedRect::DistanceTo(Vector2 point) const {
  const Vector2 own = _toOwn * point;
  const float radius = own.y > 0 ? _radii[own.x < 0 ? 0 : 1] : _radii[own.x < 0 ? 3 : 2];
  const Vector2 beyond{std::abs(own.x) - _half.x + radius, std::abs(own.y) - _half.y + radius};
  const bool isInCorner = beyond.x > 0 && beyond.y > 0;
  return ((isInCorner ? beyond.Length() : std::max(beyond.x, beyond.y)) - radius) * _stretch;
}

std::vector<Vector2> RoundedRect::Outline(float distance) const {
  constexpr int steps = 20;  // of a corner
  constexpr Vector2 sides[] = {{-1, 1}, {1, 1}, {1, -1}, {-1, -1}};
  const float outside = distance / _stretch;
  std::vector<Vector2> points;
  for (size_t corner = 0; corner < 4; ++corner) {
    const float radius = std::max(0.f, _radii[corner] + outside);
    // Until its radius reaches 0, a corner keeps its centre: with a half width of 50, a radius of
    // 10 and outside at -5, the new radius is 5 and the centre stays at 50 - 5 - 5 = 40.
    const Vector2 centre = sides[corner] * (_half + Vector2{1, 1} * (outside - radius));
    for (int step = 0; step <= steps; ++step) {
      const float quarters = 2 - static_cast<float>(corner) - static_cast<float>(step) / steps;
      const float angle = quarters * std::numbers::pi_v<float> / 2;
      points.push_back(_toCanvas * (centre + Vector2{std::cos(angle), std::sin(angle)} * radius));
    }
  }
  return points;
}

}  // namespace vexmo
