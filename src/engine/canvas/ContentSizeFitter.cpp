/*
 * Sets its object's rectangle, one axis at a time, to the minimum or preferred length that the
 * layout reports for it; an axis without a fit keeps its size.
 */
#include "engine/canvas/ContentSizeFitter.h"

#include "engine/objects/Register.h"

namespace vexmo {

std::optional<float> ContentSizeFitter::LengthAlong(Axis axis) const {
  const Fit fit = axis == Axis::Horizontal ? Width : Height;
  if (fit == Fit::None) return std::nullopt;
  const LayoutSize size = Layout::SizeOf(Object(), axis);
  return fit == Fit::Min ? size.min : size.preferred;
}

void ContentSizeFitter::Arrange(Axis axis) {
  const auto length = LengthAlong(axis);
  if (!length) return;
  Vector2 size = Transform().Size();
  Along(size, axis) = *length;
  Transform().SetSize(size);
}

const Register<ContentSizeFitter> registered;

}  // namespace vexmo
