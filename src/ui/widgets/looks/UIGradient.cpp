/*
 * Multiplies a two-colour gradient at any angle into the colours of a mesh.
 */
#include "ui/widgets/looks/UIGradient.h"

#include <numbers>

namespace vexmo::ui {

void UIGradient::Change(std::span<Vertex> vertices) {
  const Rect area = Transform().Rect();
  // Both sizes are divisors below.
  if (area.width <= 0 || area.height <= 0) return;
  const float angle = _angle * std::numbers::pi_v<float> / 180;
  Vector2 way{std::cos(angle), std::sin(angle)};
  if (!_ignoreRatio) {
    way.x *= area.height / area.width;
    const float length = way.Length();
    way = length > 0.00001f ? way * (1 / length) : Vector2{};
  }
  const Vector2 corner{area.x / area.width + 0.5f, area.y / area.height + 0.5f};
  // Shifts the scale so that the middle of the area gets 0.5. At angle 0, with a height of 100 and
  // y from -50, start is -0.5: the bottom gets 0, the top 1.
  const float start = corner.x * way.y + corner.y * way.x - 0.5f;
  for (Vertex& vertex : vertices) {
    const float share = way.y / area.width * vertex.position.x + way.x / area.height * vertex.position.y - start;
    vertex.colour = vertex.colour * Mix(_color2, _color1, std::clamp(share, 0.f, 1.f));
  }
}

const Register<UIGradient> registered;

}  // namespace vexmo::ui
