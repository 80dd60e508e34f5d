#include "engine/canvas/Perspective.h"

#include <numbers>

#include "engine/objects/Register.h"

namespace vexmo {

std::optional<Projection> Perspective::Seen(const Matrix& parentToCanvas) const {
  const Vector3 pivot = Transform().LocalPosition();
  const auto radians = [](float degrees) { return std::remainder(degrees, 360.0) * std::numbers::pi / 180; };
  const double aboutX = radians(Transform().Rotation.x), aboutY = radians(Transform().Rotation.y);
  if (aboutX == 0 && aboutY == 0 && pivot.z == 0) return std::nullopt;

  // How deep a point lies, as a share of the distance: by its x, by its y, and anyway. A turn about y brings the right
  // side nearer, one about x takes the top away.
  const double far = std::max(1.f, Distance);
  const double byX = -std::sin(aboutY) / far, byY = std::sin(aboutX) * std::cos(aboutY) / far, anyway = pivot.z / far;
  const Projection aboutPivot(Projection::Rows{{
      {std::cos(aboutY) + Eye.x * byX, std::sin(aboutX) * std::sin(aboutY) + Eye.x * byY, Eye.x * anyway},
      {Eye.y * byX, std::cos(aboutX) + Eye.y * byY, Eye.y * anyway},
      {byX, byY, 1 + anyway},
  }});
  const Matrix toCanvas = parentToCanvas * Matrix{1, 0, 0, 1, pivot.x, pivot.y};
  return Projection(toCanvas) * aboutPivot * Projection(toCanvas.Inverse());
}

const Register<Perspective> registered;

}  // namespace vexmo
