#include "ui/pages/SwipeManager.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/screen/Screen.h"
#include "platform/ScreenReader.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"

namespace vexmo::ui {

const RegisterComponent<SwipeManager> swipeManager("SwipeManager");

void SwipeManager::Start() {
  services::Broadcaster::Subscribe<services::DisableSwipeManagerMessage>().Do(
      {this, &SwipeManager::OnDisableSwipeManager});
}

void SwipeManager::OnDisableSwipeManager(const services::DisableSwipeManagerMessage& message) {
  _disabled = message.Disable;
}

void SwipeManager::Update() {
  if (_disabled || platform::ScreenReader::Get().IsEnabled()) return;
  if (Input::WentDown()) _startPos = Input::PixelPosition();
  if (!Input::WentUp()) return;
  _endPos = Input::PixelPosition();
  _swipeDistance = (_endPos - _startPos).Length();
  if (_swipeDistance > _minSwipeDist) Evaluate();
}

void SwipeManager::Evaluate() {
  const Vector2 area = (_swipeRect ? *_swipeRect : Object()).Transform.Size();
  const Vector2 start = _startPos * (1 / Screen::Scale());
  if (!Rect{0, 0, area.x, area.y}.Contains(start)) return;
  for (const Graphic* hit : Canvas::HitAll(start))
    if (hit->Object().Tag == "SwipeManagerIgnore") return;

  const Vector2 way = _endPos - _startPos;
  if (std::abs(way.x) > std::abs(way.y)) (way.x > 0 ? OnSwipeRight : OnSwipeLeft)();
  if (std::abs(way.x) < std::abs(way.y)) (way.y > 0 ? OnSwipeUp : OnSwipeDown)();
}

}  // namespace vexmo::ui
