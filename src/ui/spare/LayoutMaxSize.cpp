/*
 * Caps the preferred size along an axis: with a limit of 300, 420 becomes 300 and 180 stays.
 */
#include "ui/spare/LayoutMaxSize.h"

namespace vexmo::ui {

LayoutSize LayoutMaxSize::SizeAlong(Axis axis) const {
  LayoutSize size = LayoutElement::SizeAlong(axis);
  const bool isWide = axis == Axis::Horizontal;
  if (!(isWide ? UseMaxWidth : UseMaxHeight)) return size;
  // While this is set, LayoutPriority returns -1, so the nested query is answered by the object's
  // other elements.
  const bool wasAsking = std::exchange(_isAsking, true);
  size.preferred = std::min(Layout::SizeOf(Object(), axis).preferred, isWide ? MaxWidth : MaxHeight);
  _isAsking = wasAsking;
  return size;
}

const Register<LayoutMaxSize> registered;

}  // namespace vexmo::ui
