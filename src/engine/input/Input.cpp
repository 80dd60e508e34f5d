/*
 * Turns SDL events and simulated input into calls on components. Handle and the functions that
 * tell of input only queue closures; Step clears the last frame's flags and then runs the queue in
 * order. Press, Move and Lift follow each finger in the shared State and choose who hears of the
 * press, the click and the drag, while keys and text go to the one focused component. Questions
 * such as WentDown and Position read the same State, so their answers hold from one Step to the
 * next.
 */
#include "engine/input/Input.h"

#include <SDL_events.h>
#include <SDL_keyboard.h>

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/canvas/Canvas.h"
#include "engine/core/Frame.h"
#include "engine/core/ProcessWide.h"
#include "engine/input/Taps.h"
#include "engine/screen/Screen.h"

namespace vexmo {

namespace {

constexpr int OwnDragThreshold = 10;

struct Finger {
  int id = 0;
  Vector2 position;
  Vector2 start;
  Vector2 moved;      // in this frame
  Vector2 movedLast;  // in the frame before
  bool isDragging = false;
  Ref<GameObject> over;
  Ref<GameObject> pressed, clicked;      // who hears of the release and the click
  Ref<GameObject> dragged;               // and of the drag; before it has begun, the first whom it is offered
  std::vector<Ref<GameObject>> entered;  // the lower first

  PointerEvent Event(Vector2 movement = {}) const { return {id, position, movement, start, over}; }
};

struct Waiting {
  std::function<void()> run;
  std::optional<int> moved;  // the finger whose place this only brings up to date
};

struct State {
  State() { Screen::Events().Add(&Input::Handle); }

  std::vector<Waiting> waiting;
  std::vector<Finger> fingers;  // those on the screen
  int primary = 0;
  Vector2 position;
  bool wentDown = false, wentUp = false;
  std::set<Key> keys;  // that went down in this frame
  int dragThreshold = OwnDragThreshold;
  Ref<Component> focus;
  TypingHandler* typing = nullptr;
};

State& Now() { return ProcessWide<State>(); }

Finger* Find(int id) {
  auto& fingers = Now().fingers;
  const auto found = std::find_if(fingers.begin(), fingers.end(), [id](const Finger& each) { return each.id == id; });
  return found == fingers.end() ? nullptr : &*found;
}

template <class Handler>
bool Send(GameObject* object, void (Handler::*hook)(const PointerEvent&), const PointerEvent& event) {
  return object && pointer::Send<Handler>(*object, [&](Handler& handler) { (handler.*hook)(event); });
}

// Asks every active drag handler of an object, then climbs to the next object that has one. Null
// means that nobody wants the drag yet, and Move asks again at the next movement.
GameObject* TakerOfDrag(GameObject* object, const PointerEvent& event) {
  while ((object = pointer::TakerOf<DragHandler>(object))) {
    bool isTaken = false;
    pointer::Send<DragHandler>(*object, [&](DragHandler& handler) { isTaken |= handler.TakesDrag(event); });
    if (isTaken) return object;
    object = object->Parent();
  }
  return nullptr;
}

bool IsWithin(const GameObject* object, const GameObject& whole) {
  while (object && object != &whole) object = object->Parent();
  return object;
}

// Canvas units times the scale are pixels: at scale 2 and threshold 10, 4 units (8 pixels) still
// count as staying, 5 units (10 pixels) don't.
bool HasStayed(const Finger& finger) {
  return (finger.position - finger.start).Length() * Screen::Scale() < static_cast<float>(Now().dragThreshold);
}

// Sends exits and enters only for the difference between the two chains of parents. From a button
// onto the card that holds it, the button alone gets an exit; with null, everything entered gets
// one.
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
  // A finger already down is not pressed twice; Handle relies on that at a mouse release.
  if (Find(id)) return;
  // Only a finger that lands on an empty screen becomes primary. If the first of two lifts, the
  // other doesn't take over.
  if (now.fingers.empty()) {
    now.primary = id;
    now.wentDown = true;
  }
  if (id == now.primary) now.position = point;
  GameObject* hit = Input::HitAt(point);
  // Done before the press is sent, so the object pressed can take the focus in its handler and
  // keep it.
  if (now.focus && !IsWithin(hit, now.focus->Object())) Input::DropFocus();

  Finger& finger = now.fingers.emplace_back(Finger{id, point, point});
  finger.clicked = Taps::Begin(point);
  finger.dragged = pointer::TakerOf<DragHandler>(hit);
  finger.pressed = pointer::TakerOf<PointerDownHandler>(hit);
  if (!finger.pressed) finger.pressed = pointer::TakerOf<PointerUpHandler>(hit);
  Slide(finger, hit);
  Send(finger.pressed.Get(), &PointerDownHandler::OnPointerDown, finger.Event());
  const PointerEvent event = finger.Event();
  for (GameObject* each = finger.dragged.Get(); each; each = pointer::TakerOf<DragHandler>(each->Parent()))
    Send(each, &DragHandler::OnDragReady, event);
}

void Move(int id, Vector2 point) {
  State& now = Now();
  if (id == now.primary || now.fingers.empty()) now.position = point;
  Finger* finger = Find(id);
  if (!finger) return;
  const Vector2 movement = point - finger->position;
  finger->position = point;
  finger->moved += movement;
  Slide(*finger, Input::HitAt(point));
  if (!finger->dragged) return;
  if (!finger->isDragging) {
    if (HasStayed(*finger)) return;
    GameObject* const taker = TakerOfDrag(finger->dragged.Get(), finger->Event(movement));
    if (!taker) return;
    finger->dragged = taker;
    finger->isDragging = true;
    Taps::Forget();
    finger->clicked = nullptr;
    // An object that loses the finger to another's drag gets its release now, and the exchange
    // keeps Lift from sending a second. When it drags itself, its release comes with the lift.
    if (!(finger->pressed == finger->dragged))
      Send(std::exchange(finger->pressed, nullptr).Get(), &PointerUpHandler::OnPointerUp, finger->Event());
    Send(finger->dragged.Get(), &DragHandler::OnDragStart, finger->Event(movement));
  }
  Send(finger->dragged.Get(), &DragHandler::OnDrag, finger->Event(movement));
}

// A card shrinks as it is pressed, which may bring a button of its own below a finger that has stayed.
bool IsReleasedOn(const GameObject& pressed, const Finger& finger) {
  GameObject* const hit = Input::HitAt(finger.position);
  return pointer::TakerOf<ClickHandler>(hit) == &pressed || (HasStayed(finger) && IsWithin(hit, pressed));
}

void Lift(int id, Vector2 point) {
  State& now = Now();
  // The way to the release point counts as a movement first, so a drag may still begin here and
  // rule out the click.
  if (const Finger* held = Find(id); !held)
    return;
  else if (!(held->position == point))
    Move(id, point);
  // Copied and taken off the list before the release is told, so in these handlers TouchCount()
  // leaves the finger out and CancelClick() can't reach it.
  Finger finger = *Find(id);
  std::erase_if(now.fingers, [id](const Finger& each) { return each.id == id; });
  if (id == now.primary) now.wentUp = true;
  Send(finger.pressed.Get(), &PointerUpHandler::OnPointerUp, finger.Event());
  // Taps knows a tap by the exact point where it went down, not by where it ended.
  if (!finger.isDragging) Taps::End(finger.start);
  if (finger.clicked && IsReleasedOn(*finger.clicked, finger))
    Send(finger.clicked.Get(), &ClickHandler::OnPointerClick, finger.Event());
  // With the movement of the last frame, so that a fling has its speed; a finger that rested before has none.
  if (finger.isDragging)
    Send(finger.dragged.Get(), &DragHandler::OnDragEnd,
         finger.Event(finger.moved == Vector2() ? finger.movedLast : finger.moved));
  Slide(finger, nullptr);
}

// A layout of another script has its own letters on the keys of the short cuts.
Key KeyOf(const SDL_Keysym& key) {
  if (key.sym == SDLK_AC_BACK) return Key::Escape;
  // Symbols above 127 without the mask bit are characters. On a Cyrillic layout the key at
  // scancode C gives 'a' + 2, which is Key::C; keys that already give ASCII keep their symbol.
  const bool isForeign = key.sym > 127 && (key.sym & SDLK_SCANCODE_MASK) == 0;
  const bool isLetter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
  return isForeign && isLetter ? Key('a' + (key.scancode - SDL_SCANCODE_A)) : Key(key.sym);
}

// Control with Alt is how some keyboards write a third character.
bool IsShortCut(int modifiers) { return (modifiers & (KMOD_CTRL | KMOD_GUI)) != 0 && (modifiers & KMOD_ALT) == 0; }

template <class Call>
void Later(Call call) {
  Now().waiting.push_back({std::move(call), {}});
}

// Another window may get its release.
void LetGoOfMouse() {
  const Finger* const mouse = Find(0);
  if (!mouse) return;
  // The press still gets its release and a drag its end, only no click follows.
  Input::CancelClick(0);
  Lift(0, mouse->position);
}

template <class Call>
void ToFocus(const Call& call) {
  // A focused component that is switched off hears nothing but keeps the focus.
  if (const Ref<Component> focus = Now().focus; focus && focus->IsActiveAndEnabled())
    Guarded([&] { return focus->Origin("input"); }, [&] { call(*Now().typing); });
}

}  // namespace

void Input::PointerDown(Vector2 point, int finger) {
  Later([=] { Press(finger, point); });
}
void Input::PointerMove(Vector2 point, int finger) {
  auto& waiting = Now().waiting;  // a mouse tells of its way more often than frames are drawn
  // A move is replaced only if it is the last thing waiting, so none jumps over a press: move,
  // move, down, move becomes move, down, move.
  if (!waiting.empty() && waiting.back().moved == finger) waiting.pop_back();
  waiting.push_back({[=] { Move(finger, point); }, finger});
}
void Input::PointerUp(Vector2 point, int finger) {
  Later([=] { Lift(finger, point); });
}
void Input::Wheel(Vector2 point, Vector2 notches) {
  Later([=] {
    GameObject* hit = Input::HitAt(point);
    const PointerEvent event{0, point, {}, point, hit};
    if (GameObject* taker = pointer::TakerOf<WheelHandler>(hit))
      pointer::Send<WheelHandler>(*taker, [&](WheelHandler& handler) { handler.OnWheel(event, notches); });
  });
}
void Input::KeyDown(const KeyPress& press) {
  Later([=] {
    // Entered before the handler is asked, so that it can be taken out again when a text field
    // uses the key up. Repeats stay out, so WentDown(Key) is true once per press.
    if (!press.isRepeated) Now().keys.insert(press.key);
    ToFocus([&](TypingHandler& handler) {
      if (handler.OnKey(press)) Now().keys.erase(press.key);
    });
  });
}
void Input::Typed(std::string text) {
  Later([text] { ToFocus([&](TypingHandler& handler) { handler.OnTyped(text); }); });
}
void Input::Composing(std::string text) {
  Later([text] { ToFocus([&](TypingHandler& handler) { handler.OnComposing(text); }); });
}

void Input::Handle(const SDL_Event& event) {
  const auto mouse = [](int x, int y) { return Screen::ToCanvas({static_cast<float>(x), static_cast<float>(y)}); };
  // SDL gives touches as 0 to 1 from the top left, while the canvas counts upwards: y 0.25 becomes
  // 0.75 of the height.
  const auto finger = [](const SDL_TouchFingerEvent& touch) { return CanvasSize() * Vector2{touch.x, 1 - touch.y}; };
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
      // SDL also makes mouse events out of touches; they are skipped, as the fingers come through
      // their own events.
      if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
        PointerDown(mouse(event.button.x, event.button.y));
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
      // SDL tells no press after a release that another window got.
      if (SDL_GetKeyboardFocus()) PointerDown(mouse(event.button.x, event.button.y));
      PointerUp(mouse(event.button.x, event.button.y));
      break;
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Later(LetGoOfMouse);
      break;
    case SDL_MOUSEMOTION:
      if (event.motion.which != SDL_TOUCH_MOUSEID) PointerMove(mouse(event.motion.x, event.motion.y));
      break;
    case SDL_MOUSEWHEEL:
      Wheel(mouse(event.wheel.mouseX, event.wheel.mouseY), {event.wheel.preciseX, event.wheel.preciseY});
      break;
    // The mouse is finger 0.
    case SDL_FINGERDOWN:
      PointerDown(finger(event.tfinger), static_cast<int>(event.tfinger.fingerId) + 1);
      break;
    case SDL_FINGERMOTION:
      PointerMove(finger(event.tfinger), static_cast<int>(event.tfinger.fingerId) + 1);
      break;
    case SDL_FINGERUP:
      PointerUp(finger(event.tfinger), static_cast<int>(event.tfinger.fingerId) + 1);
      break;
    case SDL_KEYDOWN: {
      const SDL_Keysym& key = event.key.keysym;
      KeyDown({KeyOf(key), (key.mod & KMOD_SHIFT) != 0, IsShortCut(key.mod), event.key.repeat != 0});
      break;
    }
    case SDL_TEXTINPUT:
      if (!IsShortCut(SDL_GetModState())) Typed(event.text.text);
      break;
    case SDL_TEXTEDITING:
      Composing(event.edit.text);
      break;
  }
}

bool Input::WentDown() { return Now().wentDown; }
bool Input::IsHeld() { return Find(Now().primary) != nullptr; }
bool Input::WentUp() { return Now().wentUp; }
Vector2 Input::Position() { return Now().position; }
Vector2 Input::PixelPosition() { return Now().position * Screen::Scale(); }
int Input::TouchCount() { return static_cast<int>(Now().fingers.size()); }
bool Input::WentDown(Key key) { return Now().keys.contains(key); }

GameObject* Input::HitAt(Vector2 point) {
  const auto hit = Canvas::HitAll(point);
  return hit.empty() ? nullptr : &hit.front()->Object();
}

void Input::CancelClick(int finger) {
  if (Finger* held = Find(finger)) held->clicked = nullptr;
}

int Input::DragThreshold() { return Now().dragThreshold; }
void Input::SetDragThreshold(int pixels) { Now().dragThreshold = pixels; }

void Input::FitDragThreshold() {
  constexpr float usualDpi = 160;
  const float fitting = static_cast<float>(OwnDragThreshold) * Screen::Dpi() / usualDpi;
  // 160 dpi gives 10 pixels, 480 gives 30, and 80 stays at 10 instead of 5. The finite check comes
  // before the cast, which is undefined for infinity or NaN.
  SetDragThreshold(std::isfinite(fitting) ? std::max(OwnDragThreshold, static_cast<int>(fitting)) : OwnDragThreshold);
}

void Input::Focus(Component* component, TypingHandler* handler) {
  if (HasFocus(*component)) return;
  // The old handler must hear of its loss before typing is overwritten.
  DropFocus();
  Now().focus = component;
  Now().typing = handler;
}

void Input::DropFocus() {
  // The focus is empty before OnFocusLost runs, so a DropFocus() from inside does nothing. typing
  // keeps its old value and may be read only while focus holds a component.
  if (const Ref<Component> focus = std::exchange(Now().focus, nullptr))
    Guarded([&] { return focus->Origin("input"); }, [&] { Now().typing->OnFocusLost(); });
}

bool Input::HasFocus(const Component& component) { return Now().focus == &component; }

void Input::Step() {
  State& now = Now();
  // Cleared before the queue runs, so what an event sets lasts until the next Step; a press and
  // release in between show both flags at once.
  now.wentDown = now.wentUp = false;
  now.keys.clear();
  Taps::Step();
  for (Finger& finger : now.fingers) finger.movedLast = std::exchange(finger.moved, {});
  // The queue is emptied first: what a handler tells Input during the loop waits for the next
  // frame.
  for (const Waiting& event : std::exchange(now.waiting, {})) Guarded("input", event.run);
}

}  // namespace vexmo
