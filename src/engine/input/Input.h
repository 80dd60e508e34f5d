#pragma once

#include <string>

#include "engine/input/Key.h"
#include "engine/input/PointerHandlers.h"

union SDL_Event;

namespace vexmo {

// Fingers, mouse and keys. The window, a test or a walk tells what happened; the frame's first step hands it on to the
// components and answers what is asked during this frame. Places are on the canvas.
class Input {
 public:
  static void PointerDown(Vector2 point, int finger = 0);
  static void PointerMove(Vector2 point, int finger = 0);
  static void PointerUp(Vector2 point, int finger = 0);
  static void Wheel(Vector2 point, Vector2 notches);
  static void KeyDown(const KeyPress& press);
  static void KeyDown(Key key) { KeyDown(KeyPress{key}); }
  static void Typed(std::string text);
  static void Composing(std::string text);
  static void Handle(const SDL_Event& event);

  // Of the primary pointer: the first finger on the screen, or the mouse.
  static bool WentDown();
  static bool IsHeld();
  static bool WentUp();
  static Vector2 Position();
  static Vector2 PixelPosition();  // screen pixels from the lower left corner
  static int TouchCount();
  static bool WentDown(Key key);

  // The front object that a finger would touch there.
  static GameObject* HitAt(Vector2 point);

  // The finger on the screen means something else: its release is no click.
  static void CancelClick(int finger);

  // How many pixels a finger moves before it drags.
  static int DragThreshold();
  static void SetDragThreshold(int pixels);
  static void FitDragThreshold();  // the same way on every screen, however fine

  // One component at a time is typed into. It keeps the focus until another gets it, it gives it up, or a finger goes
  // down elsewhere.
  template <class T>
  static void Focus(T& component) {
    Focus(&component, &component);
  }
  static void DropFocus();
  static bool HasFocus(const Component& component);

  static void Step();

 private:
  static void Focus(Component* component, TypingHandler* handler);
};

}  // namespace vexmo
