#include "shell/carousel/strip/HorizontalLockedScroll.h"

#include <cmath>

namespace vexmo::shell {

const RegisterComponent<HorizontalLockedScroll> horizontalLockedScroll("HorizontalLockedScroll");

void HorizontalLockedScroll::OnDragReady(const PointerEvent& event) {
  PassOn(*this, &DragHandler::OnDragReady, event);
  HorizontalScroll::OnDragReady(event);
}

void HorizontalLockedScroll::OnDragStart(const PointerEvent& event) {
  const Vector2 way = event.position - event.start;
  _routeToParent = std::abs(way.y) > std::abs(way.x);
  if (_routeToParent) return PassOn(*this, &DragHandler::OnDragStart, event);
  HorizontalScroll::OnDragStart(event);
}

void HorizontalLockedScroll::OnDrag(const PointerEvent& event) {
  if (_routeToParent) return PassOn(*this, &DragHandler::OnDrag, event);
  HorizontalScroll::OnDrag(event);
}

void HorizontalLockedScroll::OnDragEnd(const PointerEvent& event) {
  if (std::exchange(_routeToParent, false)) return PassOn(*this, &DragHandler::OnDragEnd, event);
  HorizontalScroll::OnDragEnd(event);
}

}  // namespace vexmo::shell
