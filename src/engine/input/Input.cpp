#include "engine/input/Input.h"

#include <algorithm>
#include <set>

#include "engine/canvas/Canvas.h"
#include "engine/core/ProcessWide.h"

namespace vexmo {

namespace {

struct Finger {
  int id = 0;
  Vector2 position;
  Vector2 start;
  Vector2 moved;      // in this frame
  Vector2 movedLast;  // in the frame before
  bool isDragging = false;
  Ref<GameObject> over;
  Ref<GameObject> pressed, clicked, dragged;  // who hears of the release, the click and the drag
  std::vector<Ref<GameObject>> entered;       // the lower first

  PointerEvent Event(Vector2 movement = {}) const { return {id, position, movement, start, over}; }
};

struct State {
  std::vector<std::function<void()>> waiting;
  std::vector<Finger> fingers;  // those on the screen
  int primary = 0;
  Vector2 position;
  bool wentDown = false, wentUp = false;
  std::set<Key> keys;  // that went down in this frame
  int dragThreshold = 10;
  Ref<Component> focus;
  TypingHandler* typing = nullptr;
};

State& Now() { return ProcessWide<State>(); }

float PixelsPerUnit() { return 1; }

Finger* Find(int id) {
  auto& fingers = Now().fingers;
  const auto found = std::find_if(fingers.begin(), fingers.end(), [id](const Finger& each) { return each.id == id; });
  return found == fingers.end() ? nullptr : &*found;
}

GameObject* HitAt(Vector2 point) {
  const auto hit = Canvas::HitAll(point);
  return hit.empty() ? nullptr : &hit.front()->Object();
}

template <class Handler>
bool Send(GameObject* object, void (Handler::*hook)(const PointerEvent&), const PointerEvent& event) {
  return object && pointer::Send<Handler>(*object, [&](Handler& handler) { (handler.*hook)(event); });
}

bool IsWithin(const GameObject* object, const GameObject& whole) {
  while (object && object != &whole) object = object->Parent();
  return object;
}

void Slide(Finger& finger, GameObject* onto) {
  finger.over = onto;
  std::vector<Ref<GameObject>> entered;
  for (GameObject* object = onto; object; object = object->Parent()) entered.push_back(object);
  const auto left = std::exchange(finger.entered, entered);
  const auto has = [](const auto& list, const Ref<GameObject>& object) {
    return std::find(list.begin(), list.end(), object) != list.end();
  };
  for (const auto& object : left)
    if (object && !has(entered, object)) Send(object.Get(), &PointerExitHandler::OnPointerExit, finger.Event());
  for (const auto& object : entered)
    if (object && !has(left, object)) Send(object.Get(), &PointerEnterHandler::OnPointerEnter, finger.Event());
}

void Press(int id, Vector2 point) {
  State& now = Now();
  if (Find(id)) return;
  if (now.fingers.empty()) {
    now.primary = id;
    now.wentDown = true;
  }
  if (id == now.primary) now.position = point;
  GameObject* hit = HitAt(point);
  if (now.focus && !IsWithin(hit, now.focus->Object())) Input::DropFocus();

  Finger& finger = now.fingers.emplace_back(Finger{id, point, point});
  finger.clicked = pointer::TakerOf<ClickHandler>(hit);
  finger.dragged = pointer::TakerOf<DragHandler>(hit);
  finger.pressed = pointer::TakerOf<PointerDownHandler>(hit);
  if (!finger.pressed) finger.pressed = pointer::TakerOf<PointerUpHandler>(hit);
  Slide(finger, hit);
  Send(finger.pressed.Get(), &PointerDownHandler::OnPointerDown, finger.Event());
  Send(finger.dragged.Get(), &DragHandler::OnDragReady, finger.Event());
}

void Move(int id, Vector2 point) {
  State& now = Now();
  if (id == now.primary || now.fingers.empty()) now.position = point;
  Finger* finger = Find(id);
  if (!finger) return;
  const Vector2 movement = point - finger->position;
  finger->position = point;
  finger->moved += movement;
  Slide(*finger, HitAt(point));
  if (!finger->dragged) return;
  if (!finger->isDragging) {
    if ((point - finger->start).Length() * PixelsPerUnit() < static_cast<float>(now.dragThreshold)) return;
    finger->isDragging = true;
    finger->clicked = nullptr;
    if (!(finger->pressed == finger->dragged))
      Send(std::exchange(finger->pressed, nullptr).Get(), &PointerUpHandler::OnPointerUp, finger->Event());
    Send(finger->dragged.Get(), &DragHandler::OnDragStart, finger->Event(movement));
  }
  Send(finger->dragged.Get(), &DragHandler::OnDrag, finger->Event(movement));
}

void Lift(int id, Vector2 point) {
  State& now = Now();
  if (const Finger* held = Find(id); !held)
    return;
  else if (!(held->position == point))
    Move(id, point);
  Finger finger = *Find(id);
  std::erase_if(now.fingers, [id](const Finger& each) { return each.id == id; });
  if (id == now.primary) now.wentUp = true;
  Send(finger.pressed.Get(), &PointerUpHandler::OnPointerUp, finger.Event());
  if (finger.clicked && pointer::TakerOf<ClickHandler>(HitAt(point)) == finger.clicked.Get())
    Send(finger.clicked.Get(), &ClickHandler::OnPointerClick, finger.Event());
  // With the movement of the last frame, so that a fling has its speed; a finger that rested before has none.
  if (finger.isDragging)
    Send(finger.dragged.Get(), &DragHandler::OnDragEnd,
         finger.Event(finger.moved == Vector2() ? finger.movedLast : finger.moved));
  Slide(finger, nullptr);
}

template <class Call>
void Later(Call call) {
  Now().waiting.push_back(std::move(call));
}

template <class Call>
void ToFocus(const Call& call) {
  if (const Ref<Component> focus = Now().focus; focus && focus->IsActiveAndEnabled())
    Guarded([&] { return focus->Origin("input"); }, [&] { call(*Now().typing); });
}

}  // namespace

void Input::PointerDown(Vector2 point, int finger) {
  Later([=] { Press(finger, point); });
}
void Input::PointerMove(Vector2 point, int finger) {
  Later([=] { Move(finger, point); });
}
void Input::PointerUp(Vector2 point, int finger) {
  Later([=] { Lift(finger, point); });
}
void Input::Wheel(Vector2 point, Vector2 notches) {
  Later([=] {
    GameObject* hit = HitAt(point);
    const PointerEvent event{0, point, {}, point, hit};
    if (GameObject* taker = pointer::TakerOf<WheelHandler>(hit))
      pointer::Send<WheelHandler>(*taker, [&](WheelHandler& handler) { handler.OnWheel(event, notches); });
  });
}
void Input::KeyDown(const KeyPress& press) {
  Later([=] {
    Now().keys.insert(press.key);
    ToFocus([&](TypingHandler& handler) { handler.OnKey(press); });
  });
}
void Input::Typed(std::string text) {
  Later([text] { ToFocus([&](TypingHandler& handler) { handler.OnTyped(text); }); });
}
void Input::Composing(std::string text) {
  Later([text] { ToFocus([&](TypingHandler& handler) { handler.OnComposing(text); }); });
}

bool Input::WentDown() { return Now().wentDown; }
bool Input::IsHeld() { return Find(Now().primary) != nullptr; }
bool Input::WentUp() { return Now().wentUp; }
Vector2 Input::Position() { return Now().position; }
Vector2 Input::PixelPosition() { return Now().position * PixelsPerUnit(); }
int Input::TouchCount() { return static_cast<int>(Now().fingers.size()); }
bool Input::WentDown(Key key) { return Now().keys.contains(key); }

int Input::DragThreshold() { return Now().dragThreshold; }
void Input::SetDragThreshold(int pixels) { Now().dragThreshold = pixels; }

void Input::Focus(Component* component, TypingHandler* handler) {
  if (HasFocus(*component)) return;
  DropFocus();
  Now().focus = component;
  Now().typing = handler;
}

void Input::DropFocus() {
  if (const Ref<Component> focus = std::exchange(Now().focus, nullptr))
    Guarded([&] { return focus->Origin("input"); }, [&] { Now().typing->OnFocusLost(); });
}

bool Input::HasFocus(const Component& component) { return Now().focus == &component; }

void Input::Step() {
  State& now = Now();
  now.wentDown = now.wentUp = false;
  now.keys.clear();
  for (Finger& finger : now.fingers) finger.movedLast = std::exchange(finger.moved, {});
  for (const auto& event : std::exchange(now.waiting, {})) Guarded("input", event);
}

}  // namespace vexmo
