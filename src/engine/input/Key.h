#pragma once

namespace vexmo {

// The keys that the game knows apart. The values are the window's.
enum class Key : int {
  Backspace = '\b',
  Tab = '\t',
  Return = '\r',
  Escape = 27,  // also the phone's back button
  Space = ' ',
  A = 'a',
  C = 'c',
  V = 'v',
  X = 'x',
  Delete = 127,
  F1 = 0x4000003A,
  Home = 0x4000004A,
  End = 0x4000004D,
  Right = 0x4000004F,
  Left,
  Down,
  Up,
  KeypadEnter = 0x40000058,
};

struct KeyPress {
  vexmo::Key key{};
  bool hasShift = false;
  bool hasControl = false;  // or the command key
  bool isRepeated = false;  // because it is held: only a text field hears of that
};

// Takes what is typed while it has the focus.
struct TypingHandler {
  virtual ~TypingHandler() = default;
  // True when the game shall not hear of this key.
  virtual bool OnKey(const KeyPress& press) = 0;
  virtual void OnTyped(const std::string& text) = 0;
  // The characters in the making, which the next event replaces. Empty when they are done or dropped.
  virtual void OnComposing(const std::string& text) = 0;
  virtual void OnFocusLost() = 0;
};

}  // namespace vexmo
