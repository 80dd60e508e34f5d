/*
 * Scales size and position from the parent's current size.
 */
#include "services/spare/ResizeWithParent.h"

namespace vexmo::services {

void ResizeWithParent::Refresh(bool force) {
  const GameObject* parent = Object().Parent();
  const Vector2 size = Transform().ParentRect().Size();
  if (!force && (!parent || (size.x == _parentSize.x && size.y == _parentSize.y))) return;
  _parentSize = size;
  Transform().SetSize(size * _sizeOffsetPercent);
  // A parent of 200x100 against an original 100x100 grows by 2 and 1; offset (10, 10) at share 0.5
  // lands at (10, 5).
  const Vector2 growth{size.x / _originalSize.x, size.y / _originalSize.y};
  Transform().AnchoredPosition = _positionOffset * growth * _sizeOffsetPercent;
}

const Register<ResizeWithParent> registered;

}  // namespace vexmo::services
