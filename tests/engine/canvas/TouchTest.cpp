/*
 * Sends presses, moves, keys and window events into the input and checks who hears of them, in
 * which order, and when a tap is held back. Handlers append words to one shared string; Trace
 * returns it and empties it, so a check covers what came since the one before. Input is sent first
 * and a frame is run before the outcome is read. The later tests share a set of buttons and a
 * clock moved by hand, because there a click depends on how long things have been in view and on
 * earlier taps.
 */
#include <SDL_events.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/LineLayoutGroup.h"
#include "engine/canvas/Text.h"
#include "engine/core/Log.h"
#include "engine/input/PointerTrigger.h"
#include "engine/input/Taps.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "tests/support/Finger.h"
#include "tests/support/Pass.h"

namespace vexmo {
namespace {

std::string trace;

class Listener : public Component,
                 public PointerDownHandler,
                 public PointerUpHandler,
                 public PointerEnterHandler,
                 public PointerExitHandler,
                 public ClickHandler {
 public:
  void OnPointerDown(const PointerEvent&) override { trace += "down "; }
  void OnPointerUp(const PointerEvent&) override { trace += "up "; }
  void OnPointerEnter(const PointerEvent&) override { trace += "enter "; }
  void OnPointerExit(const PointerEvent&) override { trace += "exit "; }
  void OnPointerClick(const PointerEvent&) override { trace += "click "; }
};

class Dragged : public Component, public DragHandler {
 public:
  float TakesFrom = 0;  // how far the finger has to go

  void OnDragReady(const PointerEvent&) override { Note("ready"); }
  // Measured along x from where the finger went down; with 0 a move to the left is refused.
  bool TakesDrag(const PointerEvent& event) override { return event.position.x - event.start.x >= TakesFrom; }
  void OnDragStart(const PointerEvent&) override { Note("start"); }
  void OnDrag(const PointerEvent& event) override { Note("by" + std::to_string(static_cast<int>(event.movement.x))); }
  void OnDragEnd(const PointerEvent&) override { Note("end"); }

 private:
  void Note(const std::string& what) { trace += Name() + "-" + what + " "; }
};

class Touch : public testing::Test {
 protected:
  // The string outlives a single test, so what a former one left is dropped.
  Touch() { trace.clear(); }
  static std::string Trace() { return std::exchange(trace, ""); }
  static Button& MakeButton(Vector2 centre = {500, 500}) {
    return MakePanel("Button", centre, {200, 100}).AddComponent<Button>();
  }
};

TEST_F(Touch, ReachesTheNearestHandlerUnderTheFinger) {
  GameObject& panel = MakePanel("Panel", {500, 500}, {400, 400});
  panel.AddComponent<Listener>();
  GameObject& icon = MakePanel("Icon", {500, 500}, {100, 100}, &panel);
  // The icon handles nothing itself, so the events go up to its panel.
  Tap(icon);
  EXPECT_EQ(Trace(), "enter down up click exit ");
  Swipe({500, 500}, {1000, 500}, 2);
  // Leaving the panel costs the click, but the release still goes to where the press was.
  EXPECT_EQ(Trace(), "enter down exit up ");
  Swipe({1000, 500}, {500, 500}, 2);
  EXPECT_EQ(Trace(), "enter exit ");
  // The cover has no handler and is no child of the panel, so the tap ends there.
  MakePanel("Cover", {500, 500}, {400, 400});
  Tap(icon);
  EXPECT_EQ(Trace(), "");
}

TEST_F(Touch, IsToldWhatHappenedInTheFrame) {
  Input::PointerDown({10, 20});
  RunFrame();
  EXPECT_TRUE(Input::WentDown() && Input::IsHeld() && !Input::WentUp());
  EXPECT_EQ(Input::Position(), (Vector2{10, 20}));
  Input::PointerDown({500, 20}, 1);
  RunFrame();
  // A second finger changes the count, but WentDown and IsHeld follow the first, which is why
  // lifting that one ends the hold below.
  EXPECT_TRUE(!Input::WentDown() && Input::IsHeld());
  EXPECT_EQ(Input::TouchCount(), 2);
  Input::PointerUp({10, 20});
  Input::KeyDown(Key::Escape);
  RunFrame();
  EXPECT_TRUE(Input::WentUp() && !Input::IsHeld() && Input::WentDown(Key::Escape));
  RunFrame();
  EXPECT_FALSE(Input::WentUp() || Input::WentDown(Key::Escape));
}

TEST_F(Touch, ComesFromTheWindow) {
  Screen::Open({.width = 540, .height = 960, .isInMemory = true});
  // The window is half the canvas's size and its y runs downwards: {100, 200} becomes 100 * 2 =
  // 200 and 1920 - 200 * 2 = 1520, or in pixels from below 960 - 200 = 760.
  MakePanel("Panel", {200, 1520}, {100, 100}).AddComponent<Listener>();
  SDL_Event event{};
  event.type = SDL_MOUSEBUTTONDOWN;
  event.button.button = SDL_BUTTON_LEFT;
  event.button.x = 100;
  event.button.y = 200;
  Input::Handle(event);
  event = {};
  event.type = SDL_FINGERDOWN;
  event.tfinger.fingerId = 7;
  Input::Handle(event);
  event = {};
  event.type = SDL_KEYDOWN;
  event.key.keysym.sym = SDLK_AC_BACK;
  Input::Handle(event);
  RunFrame();
  EXPECT_EQ(Input::Position(), (Vector2{200, 1520}));
  EXPECT_EQ(Input::PixelPosition(), (Vector2{100, 760}));
  EXPECT_EQ(Input::TouchCount(), 2);
  EXPECT_TRUE(Input::WentDown(Key::Escape));

  event = {};
  event.type = SDL_WINDOWEVENT;
  // Losing the focus lifts the mouse without a click; finger 7 stays, which leaves one touch.
  event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  Input::Handle(event);
  RunFrame();
  EXPECT_EQ(Trace(), "enter down up exit ") << "another window may get the mouse's release";
  EXPECT_EQ(Input::TouchCount(), 1);
}

TEST_F(Touch, DragsBeyondTheThresholdAndThenClicksNoMore) {
  GameObject& list = MakePanel("List", {500, 500}, {900, 900});
  Dragged& outer = list.AddComponent<Dragged>();
  GameObject& row = MakePanel("Row", {500, 500}, {800, 200}, &list);
  Dragged& inner = row.AddComponent<Dragged>();
  row.AddComponent<Listener>();
  // Six units stay within the threshold, so this is a click, though both drag handlers were told
  // to get ready, the nearer one first.
  Swipe({500, 500}, {506, 500}, 1);
  EXPECT_EQ(Trace(), "enter down Row-ready List-ready up click exit ");
  Input::SetDragThreshold(5);
  Swipe({500, 500}, {506, 500}, 1);
  EXPECT_EQ(Trace(), "enter down Row-ready List-ready Row-start Row-by6 up Row-end exit ");

  // The row now refuses, so the list is asked as well. At 20 neither takes the drag and the click
  // survives; at 40 the list does, and the row gets its up without a click.
  inner.TakesFrom = 1000;
  outer.TakesFrom = 40;
  Swipe({500, 500}, {520, 500}, 1);
  EXPECT_EQ(Trace(), "enter down Row-ready List-ready up click exit ") << "nobody took it";
  Swipe({500, 500}, {540, 500}, 2);
  EXPECT_EQ(Trace(), "enter down Row-ready List-ready up List-start List-by20 List-end exit ");

  // The list goes on when the row that the finger went down on is gone.
  outer.TakesFrom = 0;
  Input::PointerDown({500, 500});
  Input::PointerMove({520, 500});
  RunFrame();
  row.SetActive(false);
  Input::PointerUp({540, 500});
  RunFrame();
  EXPECT_EQ(Trace(), "enter down Row-ready List-ready up List-start List-by20 List-by20 List-end ");
}

TEST_F(Touch, TakesKeysAsTheyAreMeant) {
  const auto press = [](SDL_Keycode symbol, SDL_Scancode place, int modifiers, bool isRepeated = false) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym = {place, symbol, static_cast<Uint16>(modifiers), 0};
    event.key.repeat = isRepeated;
    Input::Handle(event);
    RunFrame();
  };
  press(SDLK_ESCAPE, SDL_SCANCODE_ESCAPE, 0);
  EXPECT_TRUE(Input::WentDown(Key::Escape));
  press(SDLK_ESCAPE, SDL_SCANCODE_ESCAPE, 0, true);
  EXPECT_FALSE(Input::WentDown(Key::Escape)) << "it is held";
  // A symbol that is no Latin letter gives way to the key's place, while a Latin one counts as
  // itself, so q in the place of A is not A.
  press(0x444, SDL_SCANCODE_A, KMOD_LCTRL);
  EXPECT_TRUE(Input::WentDown(Key::A)) << "on a Russian keyboard";
  press('q', SDL_SCANCODE_A, KMOD_LCTRL);
  EXPECT_FALSE(Input::WentDown(Key::A)) << "on a French one";
}

TEST_F(Touch, ClicksAButtonOnlyWhileItReacts) {
  Button& button = MakeButton();
  int clicks = 0;
  button.OnClick.Add({&button, [&] { ++clicks; }});
  auto& group = button.Object().AddComponent<CanvasGroup>();
  const std::pair<const char*, std::function<void(bool)>> switches[] = {
      {"interactable", [&](bool isOn) { button.IsInteractable = isOn; }},
      {"enabled", [&](bool isOn) { button.SetEnabled(isOn); }},
      {"active", [&](bool isOn) { button.Object().SetActive(isOn); }},
      {"group", [&](bool isOn) { group.IsInteractable = isOn; }},
  };
  // Switching off has to stop a tap and a call to Click alike; switched on again, both count,
  // hence 2. The next round relies on everything being on.
  for (const auto& [name, set] : switches) {
    clicks = 0;
    set(false);
    Tap(button.Object());
    button.Click();
    EXPECT_EQ(clicks, 0) << name;
    set(true);
    Tap(button.Object());
    button.Click();
    EXPECT_EQ(clicks, 2) << name;
  }
}

class Door : public Component {
 public:
  void Open(int width) { trace += "open" + std::to_string(width) + " "; }
  static constexpr auto Methods() { return MethodTable(Method("Open", &Door::Open)); }
};

TEST_F(Touch, CallsWhatTheTemplateSaysEvenWhenListenersAreCleared) {
  Templates::Add("House", ParseJson(R"({"Door": {}, "children": [
    {"name": "Bell", "Button": {"onClick": [{"target": "..", "call": "Open", "with": 3}]}}]})"));
  Button& bell = *Instantiate(Templates::Named("House")).Find("Bell")->GetComponent<Button>();
  bell.OnClick.Add([] { trace += "ring "; });
  bell.Click();
  // Removes what Add brought in; the call from the template stays.
  bell.OnClick.Clear();
  bell.Click();
  EXPECT_EQ(Trace(), "open3 ring open3 ");
}

TEST_F(Touch, GoesOnWhenAHandlerThrows) {
  std::string logged;
  Log::SetHandler([&](LogLevel, std::string_view line) { logged += line; });
  Button& button = MakeButton();
  button.OnClick.Add([] { throw std::runtime_error("broken"); });
  button.Object().AddComponent<PointerTrigger>().OnDown.Add([](const PointerEvent&) { trace += "down "; });
  Tap(button.Object());
  // The handler writes to a local string, so it is taken off before that goes.
  Log::SetHandler({});
  EXPECT_NE(logged.find("Button.input on Button: broken"), std::string::npos) << logged;
  EXPECT_EQ(Trace(), "down ");
}

TEST_F(Touch, SwitchesAToggle) {
  Toggle& toggle = MakePanel("Toggle", {500, 500}, {100, 100}).AddComponent<Toggle>();
  toggle.OnValueChanged.Add([](bool isOn) { trace += isOn ? "on " : "off "; });
  Tap(toggle.Object());
  // The toggle is already on after the tap, so nobody is told; the silent change at the end is not
  // told either.
  toggle.SetOn(true);
  Tap(toggle.Object());
  toggle.SetOnSilently(true);
  EXPECT_EQ(Trace(), "on off ");
}

// Two buttons in a row, and one that covers them both until it is closed.
struct Seen : Touch {
  // The members below are made first, in their order, so row exists before the buttons that go
  // into it. The second that passes at the end lets the row count as seen before a test starts.
  Seen() {
    Clock::Use(&clock);
    for (Button* button : {&left, &right, &popup})
      button->OnClick.Add({button, [button] { trace += button->Name() + " "; }});
    popup.Object().SetActive(false);
    words.Content = "3 left";
    row.AddComponent<HorizontalLayoutGroup>();
    support::Pass(clock, 1, 0.05);
  }
  static Button& Make(const char* name, Vector2 centre, Vector2 size, GameObject* parent = nullptr) {
    return MakePanel(name, centre, size, parent).AddComponent<Button>();
  }
  // Press and release come within one frame and a step of 0.05 follows, so the next tap comes 0.05
  // later than its seconds say. With 0 no frame runs between a change and the tap.
  void TapAfter(double seconds, Vector2 point) {
    if (seconds > 0) support::Pass(clock, seconds, 0.05);
    Input::PointerDown(point);
    Input::PointerUp(point);
    support::Pass(clock, 0.05, 0.05);
  }

  ManualClock clock;
  GameObject& row = MakePanel("Row", {500, 500}, {200, 100});
  Button& left = Make("left", {450, 500}, {100, 100}, &row);
  Button& right = Make("right", {550, 500}, {100, 100}, &row);
  Button& popup = Make("popup", {500, 500}, {300, 300});
  Text& words = left.Object().AddComponent<Text>();
};

TEST_F(Seen, WhatCameUpAMomentAgoGetsNoClick) {
  const auto open = [&] { popup.Object().SetActive(true); };
  open();
  TapAfter(0.1, {450, 500});
  EXPECT_EQ(Trace(), "");
  // The popup has been up for 0.1 + 0.05 + 0.2 = 0.35 seconds when this tap comes.
  TapAfter(0.2, {450, 500});
  EXPECT_EQ(Trace(), "popup ") << "it has been seen by now";
  popup.Object().SetActive(false);
  support::Pass(clock, 1, 0.05);
  open();
  TapAfter(0.3, {450, 500});
  EXPECT_EQ(Trace(), "popup ");
  popup.Object().SetActive(false);

  support::Pass(clock, 1, 0.05);
  left.Object().SetActive(false);  // its neighbour moves into the place
  TapAfter(0.1, {450, 500});
  EXPECT_EQ(Trace(), "");
  TapAfter(1, {450, 500});
  EXPECT_EQ(Trace(), "right ");

  row.SetActive(false);
  row.SetActive(true);  // as a list that is built anew: nobody has seen it go
  TapAfter(0, {450, 500});
  EXPECT_EQ(Trace(), "right ");
}

TEST_F(Seen, TheSecondOfTwoTapsCountsWhereTheFirstHasChangedNothing) {
  struct Case {
    const char* what;
    std::function<void()> change;
    const char* clicked;
    Vector2 second = {450, 500};
  };
  const Case cases[] = {
      {"the same button", [] {}, "left left "},
      {"another one beside it", [] {}, "left right ", {550, 500}},
      {"what has opened", [&] { popup.Object().SetActive(true); }, "left "},
      {"what lay below", [&] { left.Object().SetActive(false); }, "left "},
      {"a button that now says something else", [&] { words.Content = "Buy"; }, "left "},
      {"one whose number has changed", [&] { words.Content = "12 left"; }, "left left "},
  };
  // A round puts back what a case may have changed and waits a second, so that its first tap
  // counts as a fresh one.
  for (const Case& each : cases) {
    left.Object().SetActive(true);
    popup.Object().SetActive(false);
    words.Content = "3 left";
    support::Pass(clock, 1, 0.05);
    TapAfter(0, {450, 500});
    each.change();
    // The button's text counts as unchanged while just its digits differ: 3 left and 12 left
    // match, Buy does not. After a real change the tap goes nowhere, not even to the right button
    // that has moved under the finger.
    TapAfter(0.3, each.second);
    EXPECT_EQ(Trace(), each.clicked) << each.what;
  }
}

TEST_F(Seen, WhatComesWithoutATapTakesLongerToBeNoticed) {
  popup.Object().SetActive(true);
  // No tap has come before in this test, and 0.3 seconds, enough after earlier taps, are too few
  // here; 0.3 + 0.05 + 0.3 = 0.65 will do.
  TapAfter(0.3, {450, 500});
  EXPECT_EQ(Trace(), "");
  TapAfter(0.3, {450, 500});
  EXPECT_EQ(Trace(), "popup ");
}

TEST_F(Seen, APriceIsPaidByWhoeverMeansIt) {
  int paid = 0;
  left.OnClick.Add([&paid] {
    if (!Taps::AreMeantFor(2)) return;
    Taps::Spend();
    ++paid;
  });
  popup.OnClick.Add({&popup, [this] { popup.Object().SetActive(false); }});
  struct Case {
    const char* what;
    bool isCovered;
    double pause;
    int paid;  // by six taps
    bool withTwoFingers = false;
  };
  // TapAfter adds 0.05 to these pauses. When covered, the first of the six taps closes the popup,
  // so at most five can pay: at 0.9 three do, at 0.6 none.
  const Case cases[] = {
      {"one after the other", false, 0.6, 6},
      {"a finger that drums", false, 0.3, 1},
      {"on after a popup has closed", true, 0.9, 3},
      {"quickly on after a popup has closed", true, 0.6, 0},
      {"a finger that drums on its cross", true, 0.3, 0},
      {"two fingers that drum in turn", true, 0.3, 0, true},
  };
  for (const Case& each : cases) {
    popup.Object().SetActive(each.isCovered);
    support::Pass(clock, 3, 0.05);
    paid = 0;
    for (int taps = 0; taps < 6; ++taps) {
      TapAfter(each.pause, {450, 500});
      if (each.withTwoFingers) TapAfter(0, {450, 900});
    }
    EXPECT_EQ(paid, each.paid) << each.what;
  }
  support::Pass(clock, 3, 0.05);
  paid = 0;
  TapAfter(0, {450, 420});
  TapAfter(0.4, {450, 500});
  EXPECT_EQ(paid, 1) << "the first tap has missed the button, which lay there";
  popup.Object().SetActive(true);
  support::Pass(clock, 3, 0.05);
  paid = 0;
  // 380 is on the popup, which reaches down to 350, but below the price; 460 is on the price.
  TapAfter(0, {450, 380});
  TapAfter(0.6, {450, 460});
  EXPECT_EQ(paid, 0) << "the finger that closed the popup beside the price trembles";
}

TEST_F(Seen, ACardGetsItsClickThoughItShrinksAwayFromTheFinger) {
  Button& own = Make("own", {500, 400}, {100, 100}, &popup.Object());
  own.OnClick.Add([] { trace += "own "; });
  popup.Object().SetActive(true);
  support::Pass(clock, 1, 0.05);
  const auto slide = [&](Vector2 from, Vector2 to) {
    Input::PointerDown(from);
    Input::PointerMove(to);
    Input::PointerUp(to);
    support::Pass(clock, 1, 0.05);
  };
  // The own button's upper edge is at 450. Six units across it still count as a tap on the popup,
  // where the finger went down; 200 units do not.
  slide({500, 453}, {500, 447});
  EXPECT_EQ(Trace(), "popup ");
  slide({500, 600}, {500, 400});
  EXPECT_EQ(Trace(), "") << "who slides on to another button has thought better of it";
}

}  // namespace

// The template names Door in JSON, hence the registration. A const at namespace scope belongs to
// its own file, so other tests can use the same name.
const Register<Door> registered;

}  // namespace vexmo
