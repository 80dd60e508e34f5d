#pragma once

#include "engine/core/Geometry.h"

namespace vexmo {

class GameObject;

// Which taps are meant. Nobody means what has come up a moment ago, nor, with the second of two quick taps, what the
// first has brought; and a price needs longer, or it is paid by whoever taps on in a rhythm.
class Taps {
 public:
  // A finger goes down: who gets its click, if the player means that.
  static GameObject* Begin(Vector2 point);
  static void End(Vector2 point);  // the one that went down there has left the screen
  static void Forget();            // one drags, and what lies in a place may have moved

  // The tap has bought or used something up: a second quick one means the same.
  static void Spend();
  // Whether the tap came so many seconds after something else was last tapped in its place, and isn't one of many quick
  // ones.
  static bool AreMeantFor(double seconds);

  // Whether a tap there would be a click.
  static bool WouldCount(Vector2 point);
  static void CountAtOnce();  // from here on, for tests

  static void Step();
};

}  // namespace vexmo
