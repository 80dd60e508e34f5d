/*
 * Moves the content by changing its x position, which at rest lies between RightBound and 0. A
 * drag moves it directly, weakened beyond the ends, and leaves a speed on release. Update then
 * glides with that speed, dampens it and draws an overshoot back, in steps scaled by the frame
 * time.
 */
#include "shell/carousel/strip/HorizontalScroll.h"

#include <cmath>

#include "engine/core/Clock.h"

namespace vexmo::shell {
namespace {

// Below these nothing is seen to move, and a strip at rest needs no drawing.
constexpr float RestingSpeed = 4, RestingDistance = 0.1f;

constexpr float StepsPerSecond = 60;  // whatever the frame rate
constexpr float WheelStep = 160;

}  // namespace

// A view of 1000 with content of 2500 gives -1500. Content that fits gives 0, never more, as the
// clamp in SnapToSides needs a lower limit not above 0.
float HorizontalScroll::RightBound() const {
  return std::min(Transform().Size().x - _container->Transform.Size().x, 0.f);
}

// Beyond the left end this is the overshoot itself, but beyond the right end it is the bound,
// which OvershootShare subtracts: at -1600 with a bound of -1500 the share is 100 / 500 = 0.2.
int HorizontalScroll::CalculateContentOffset() const {
  if (X() > 0) return int(X());
  return X() < RightBound() ? int(RightBound()) : 0;
}

float HorizontalScroll::OvershootShare() const {
  const auto offset = float(CalculateContentOffset());
  return std::min((offset < 0 ? std::abs(X() - offset) : offset) / _offsetDampingMax, 1.f);
}

// At a share of 0.95 a pull further out keeps 0.1 of its movement and one back keeps 0.3, so the
// content never sticks.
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
  MoveX(event.movement.x * GetDragDeltaWithDamping(event.movement.x));
}

void HorizontalScroll::OnDragEnd(const PointerEvent& event) {
  _dragging = false;
  const auto seconds = float(Clock::DeltaTime());
  SetSpeed(seconds > 0 ? event.movement.x / seconds : 0);
}

// It glides as far as it would have jumped.
void HorizontalScroll::Turn(float notches) {
  // The logarithm is negative, so a positive notch moves the content left. With a damping of 0.97
  // one notch adds about -292 a second, which fades out over roughly 160 units.
  SetSpeed(_speed + notches * WheelStep * std::log(_damping) * StepsPerSecond);
}

void HorizontalScroll::SetSpeed(float speed) { _speed = std::clamp(speed, -_maxSpeed, _maxSpeed); }

void HorizontalScroll::Update() {
  if (_dragging) return;
  const auto seconds = float(Clock::DeltaTime());
  MoveX(_speed * seconds);
  DampenSpeed(seconds * StepsPerSecond);
  SnapToSides(seconds * StepsPerSecond);
}

void HorizontalScroll::DampenSpeed(float steps) {
  // A frame of 1/30 second counts as two steps, 0.97 * 0.97, just as two frames at 60 would.
  _speed *= std::pow(_damping * (1 - OvershootShare()), steps);
  if (std::abs(_speed) < RestingSpeed) _speed = 0;
}

void HorizontalScroll::SnapToSides(float steps) {
  const float target = std::clamp(X(), RightBound(), 0.f);
  // With a force of 0.25, an overshoot of 100 shrinks to 75 after one step and to about 56 after
  // two.
  const float kept = std::pow(1 - std::clamp(_snapForce, 0.f, 1.f), steps);
  X() = std::abs(target - X()) < RestingDistance ? target : std::lerp(target, X(), kept);
}

}  // namespace vexmo::shell
