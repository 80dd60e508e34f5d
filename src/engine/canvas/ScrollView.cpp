/*
 * Scrolls by shifting the anchored position of the content. Drag events move it at once, while the
 * wheel and a released fling only leave a speed, which LateUpdate turns into movement through
 * Glide. During a drag LateUpdate instead reads the speed off the way the content went since the
 * last frame, so that it is ready when the finger lets go. At the end of each frame it reports a
 * changed normalised position, whoever changed it.
 */
#include "engine/canvas/ScrollView.h"

#include "engine/canvas/Mask.h"
#include "engine/canvas/TouchArea.h"
#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/objects/Register.h"

namespace vexmo {

namespace {

constexpr float KeptSpeed = 0.135f;  // the share of its speed that a fling has after a second
constexpr float Springiness = 20;    // how fast what was pulled beyond an end comes back
constexpr float Fast = 200;
constexpr float WheelStep = 160;
constexpr float ShortPull = 50;  // stands for the way to scroll where everything fits

// Negative before the start, positive past the end and 0 between them. The end must not be below
// 0.
float Beyond(float position, float end) { return position - std::clamp(position, 0.f, end); }

// The further it is pulled beyond an end, the less it follows.
float Stretched(float pull, float view) {
  // In a view of 400 a pull of 400 shows as about 142, and however long the pull, it stays within
  // 400.
  return std::copysign(view * (1 - 1 / (std::abs(pull) * 0.55f / view + 1)), pull);
}
float PullOf(float stretched, float view) {
  // Turns Stretched round. The cap keeps the division finite when the content lies a whole view or
  // more beyond its end.
  const float share = std::min(std::abs(stretched) / view, 0.99f);
  return std::copysign(view / 0.55f * (1 / (1 - share) - 1), stretched);
}

float Dragged(float position, float by, float end, float view, bool isElastic) {
  if (!isElastic || view <= 0) return std::clamp(position + by, 0.f, end);
  const float beyond = Beyond(position, end);
  // Takes the stretch out, adds the movement and stretches anew, so the result depends on the
  // whole way pulled and not on the number of events it came in.
  const float pulled = position - beyond + (beyond == 0 ? 0 : PullOf(beyond, view)) + by;
  const float pull = Beyond(pulled, end);
  return pulled - pull + (pull == 0 ? 0 : Stretched(pull, view));
}

void GlideAlong(float& position, float& velocity, float end, bool isElastic, float seconds) {
  if (const float beyond = Beyond(position, end); beyond != 0 && isElastic) {
    // The exact course of a critically damped spring, so the length of a frame does not alter it:
    // what rests 100 beyond the end is about 41 beyond it after 0.1 seconds, in one step or in
    // several.
    const float drive = velocity + Springiness * beyond, damping = std::exp(-Springiness * seconds);
    const float left = (beyond + drive * seconds) * damping;
    position += left - beyond;
    velocity = (velocity - Springiness * drive * seconds) * damping;
    if (std::abs(left) < 0.5f && std::abs(velocity) < 20) {
      position -= left;
      velocity = 0;
    }
  } else if (std::abs(velocity) < 5) {
    velocity = 0;
  } else {
    const float moved = position + velocity * seconds;
    position = isElastic ? moved : std::clamp(moved, 0.f, end);
    velocity = position == moved ? velocity * std::pow(KeptSpeed, seconds) : 0;
  }
}

}  // namespace

void ScrollView::CompleteTemplate() {
  // Awake comes here too. Where content is already named nothing is added, neither a Mask nor a
  // TouchArea.
  if (_content) return;
  _content = GameObject::Make("Content", &Object());
  RectTransform& rect = _content->Transform;
  rect.AnchorMin = {0, IsVertical ? 1.f : 0.f};
  rect.AnchorMax = {IsHorizontal ? 0.f : 1.f, 1};
  rect.Pivot = {IsHorizontal ? 0 : 0.5f, IsVertical ? 1 : 0.5f};
  if (!GetComponent<Mask>()) Object().AddComponent<Mask>();
  if (!GetComponent<Graphic>()) Object().AddComponent<TouchArea>();
}

Vector2 ScrollView::ScrollSize() const {
  const RectTransform& rect = Content().Transform;
  const Vector2 size = rect.Size() * Vector2{rect.Scale.x, rect.Scale.y}, view = ViewSize();
  return {std::max(0.f, size.x - view.x), std::max(0.f, size.y - view.y)};
}

Vector2 ScrollView::Position() const {
  const RectTransform& rect = Content().Transform;
  const Rect own = rect.Rect(), view = rect.ParentRect();
  const Vector3 at = rect.LocalPosition();
  // The view's left edge less the content's, and the content's top less the view's: y points up,
  // so content that has moved up counts as scrolled down.
  return {view.x - at.x - own.x * rect.Scale.x, at.y + own.Max().y * rect.Scale.y - view.Max().y};
}

void ScrollView::SetPosition(Vector2 position) {
  const Vector2 way = position - Position();
  Content().Transform.AnchoredPosition += Vector2{-way.x, way.y};
}

Vector2 ScrollView::NormalisedPosition() const {
  const Vector2 at = Position(), size = ScrollSize();
  return {at.x / (size.x > 0 ? size.x : ShortPull), 1 - at.y / (size.y > 0 ? size.y : ShortPull)};
}

void ScrollView::SetNormalisedPosition(Vector2 position) {
  // Where everything fits, the size is 0 and any share leads back to the start.
  SetPosition(ScrollSize() * Vector2{position.x, 1 - position.y});
}

void ScrollView::OnDragReady(const PointerEvent& event) {
  if (_velocity.Length() > Fast) Input::CancelClick(event.finger);  // it catches the content, whatever lies there
  StopMovement();
}

void ScrollView::OnDragStart(const PointerEvent&) {
  _isDragged = true;
  _lastPosition = Position();
}

void ScrollView::OnDrag(const PointerEvent& event) {
  // After OnDisable the rest of a drag is ignored until a new one starts.
  if (!_isDragged) return;
  const Vector2 scale = Content().Parent()->Transform.WorldScale();
  const Vector2 end = ScrollSize(), view = ViewSize();
  Vector2 position = Position();
  if (IsHorizontal && scale.x > 0)
    position.x = Dragged(position.x, -event.movement.x / scale.x, end.x, view.x, IsElastic);
  if (IsVertical && scale.y > 0) position.y = Dragged(position.y, event.movement.y / scale.y, end.y, view.y, IsElastic);
  SetPosition(position);
}

void ScrollView::OnDragEnd(const PointerEvent&) {
  _isDragged = false;
  // Takes only the speed; elastic content beyond an end still springs back in Glide.
  if (!HasInertia) StopMovement();
}

// A speed fades out after a way of about speed / -ln(KeptSpeed), so one notch adds some 320 units
// a second to travel about 160. Further notches add to the speed that is left.
void ScrollView::OnWheel(const PointerEvent&, Vector2 notches) {
  if (!IsVertical && !IsHorizontal) return;
  // One wheel turns either way, and the content glides as far as it would have jumped.
  const float distance = IsVertical ? -notches.y : notches.x != 0 ? notches.x : -notches.y;
  (IsVertical ? _velocity.y : _velocity.x) += distance * WheelStep * -std::log(KeptSpeed);
}

void ScrollView::OnDisable() {
  _isDragged = false;
  StopMovement();
}

// The speed that a fling starts with: what the finger did a moment ago counts most.
void ScrollView::FollowFinger(double seconds) {
  // At 60 frames a second the newest frame counts for about a third. Under a finger held still,
  // some 8 percent of the speed is left after 0.1 seconds, so letting go then flings hardly at
  // all.
  const float share = static_cast<float>(1 - std::exp(-25 * seconds));
  _velocity = Mix(_velocity, (Position() - _lastPosition) * static_cast<float>(1 / seconds), share);
}

void ScrollView::Glide(double seconds) {
  Vector2 position = Position();
  const Vector2 end = ScrollSize(), before = position;
  if (IsHorizontal) GlideAlong(position.x, _velocity.x, end.x, IsElastic, static_cast<float>(seconds));
  if (IsVertical) GlideAlong(position.y, _velocity.y, end.y, IsElastic, static_cast<float>(seconds));
  if (position.x != before.x || position.y != before.y) SetPosition(position);
}

void ScrollView::LateUpdate() {
  const double seconds = Clock::UnscaledDeltaTime();
  // FollowFinger divides by the time, so a frame without length is passed over.
  if (seconds > 0) _isDragged ? FollowFinger(seconds) : Glide(seconds);
  _lastPosition = Position();
  if (const Vector2 value = NormalisedPosition(); value.x != _lastValue.x || value.y != _lastValue.y) {
    _lastValue = value;
    OnValueChanged(value);
  }
}

const Register<TouchArea, ScrollView> registered;

}  // namespace vexmo
