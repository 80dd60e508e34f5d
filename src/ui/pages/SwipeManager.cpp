/*
 * Turns a finished drag into one of four swipe events. TakesDrag claims a drag that is long
 * enough, began inside the area and met nothing tagged to be ignored. OnDragEnd measures again,
 * because the finger may have come back, and a drag that ends too near its start raises nothing.
 */
#include "ui/pages/SwipeManager.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/screen/Screen.h"
#include "platform/ScreenReader.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"

namespace vexmo::ui {

void SwipeManager::Start() {
  services::Broadcaster::Subscribe<services::DisableSwipeManagerMessage>().Do(
      {this, &SwipeManager::OnDisableSwipeManager});
}

void SwipeManager::OnDisableSwipeManager(const services::DisableSwipeManagerMessage& message) {
  _disabled = message.Disable;
}

bool SwipeManager::IsSwipe(const PointerEvent& event) const {
  if (_disabled || platform::ScreenReader::Get().IsEnabled()) return false;
  // At a scale of 2, a way of 60 counts as 120 and passes a minimum of 100; exactly 100 would not.
  return (event.position - event.start).Length() * Screen::Scale() > _minSwipeDist;
}

bool SwipeManager::TakesDrag(const PointerEvent& event) {
  const Vector2 area = (_swipeRect ? *_swipeRect : Object()).Transform.Size();
  if (!IsSwipe(event) || !Rect{0, 0, area.x, area.y}.Contains(event.start)) return false;
  return std::ranges::none_of(Canvas::HitAll(event.start),
                              [](const Graphic* hit) { return hit->Object().Tag == "SwipeManagerIgnore"; });
}

void SwipeManager::OnDragEnd(const PointerEvent& event) {
  if (!IsSwipe(event)) return;
  const Vector2 way = event.position - event.start;
  if (event.IsAcross()) (way.x > 0 ? OnSwipeRight : OnSwipeLeft)();
  // Strictly less, so an exact diagonal is never vertical. A way of (30, -80) is a swipe down.
  if (std::abs(way.x) < std::abs(way.y)) (way.y > 0 ? OnSwipeUp : OnSwipeDown)();
}

const Register<SwipeManager> registered;

}  // namespace vexmo::ui
