/*
 * Sets a rectangle's size from Ratio, either one side from the other or both from the parent.
 */
#include "engine/canvas/AspectRatioFitter.h"

#include "engine/objects/Register.h"

namespace vexmo {

void AspectRatioFitter::Arrange(Axis axis) {
  if (Ratio <= 0) return;
  RectTransform& rect = Transform();
  const Vector2 size = rect.Size();
  if (Mode == AspectMode::WidthSetsHeight) {
    if (axis == Axis::Vertical) rect.SetHeight(size.x / Ratio);
  } else if (Mode == AspectMode::HeightSetsWidth) {
    if (axis == Axis::Horizontal) rect.SetWidth(size.y * Ratio);
  } else {
    const Vector2 room = rect.ParentRect().Size();
    const bool isWide = room.x > room.y * Ratio;
    // In a parent of 200 by 100 with Ratio 1, isWide holds: FitInParent takes the height and gives
    // 100 by 100, CoverParent takes the width and gives 200 by 200.
    const bool takesWidth = isWide == (Mode == AspectMode::CoverParent);
    rect.AnchorMin = rect.AnchorMax = {0.5f, 0.5f};
    rect.SizeDelta = takesWidth ? Vector2{room.x, room.x / Ratio} : Vector2{room.y * Ratio, room.y};
    rect.AnchoredPosition = (rect.Pivot - Vector2{0.5f, 0.5f}) * rect.SizeDelta;
  }
}

const Register<AspectRatioFitter> registered;

}  // namespace vexmo
