#include "shell/carousel/strip/HorizontalScroll.h"

#include <cmath>

#include "engine/core/Clock.h"

namespace vexmo::shell {
namespace {

// Below these nothing is seen to move, and a strip at rest needs no drawing.
constexpr float restingSpeed = 4, restingDistance = 0.1f;

const RegisterComponent<HorizontalLockedScroll> registered("HorizontalLockedScroll");

}  // namespace

float HorizontalScroll::RightBound() const {
  return std::min(Transform().Size().x - _container->Transform.Size().x, 0.f);
}

int HorizontalScroll::CalculateContentOffset() const {
  if (X() > 0) return int(X());
  return X() < RightBound() ? int(RightBound()) : 0;
}

float HorizontalScroll::OvershootShare() const {
  const auto offset = float(CalculateContentOffset());
  return std::min((offset < 0 ? std::abs(X() - offset) : offset) / _offsetDampingMax, 1.f);
}

float HorizontalScroll::GetDragDeltaWithDamping(float movement) const {
  const bool pullsOut = movement * float(CalculateContentOffset()) > 0;
  return std::max(1 - OvershootShare(), pullsOut ? 0.1f : 0.3f);
}

void HorizontalScroll::OnDragReady(const PointerEvent&) { _speed = 0; }

void HorizontalScroll::OnDragStart(const PointerEvent&) {
  _dragging = true;
  _speed = 0;
}

void HorizontalScroll::OnDrag(const PointerEvent& event) {
  X() += event.movement.x * GetDragDeltaWithDamping(event.movement.x);
}

void HorizontalScroll::OnDragEnd(const PointerEvent& event) {
  _dragging = false;
  const auto seconds = float(Clock::DeltaTime());
  _speed = seconds > 0 ? std::clamp(event.movement.x / seconds, -_maxSpeed, _maxSpeed) : 0;
}

void HorizontalScroll::Update() {
  if (_dragging) return;
  X() += _speed * float(Clock::DeltaTime());
  _speed *= _damping * (1 - OvershootShare());
  if (std::abs(_speed) < restingSpeed) _speed = 0;
  SnapToSides();
}

void HorizontalScroll::SnapToSides() {
  const float target = std::clamp(X(), RightBound(), 0.f);
  X() = std::abs(target - X()) < restingDistance ? target : std::lerp(X(), target, std::clamp(_snapForce, 0.f, 1.f));
}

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
