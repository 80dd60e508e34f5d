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
  static void End();     // it has left the screen
  static void Forget();  // it drags

  // The tap has bought or used something up: a second quick one means the same.
  static void Spend();
  // Whether what was tapped has lain under the finger for so many reaction times, since that last tapped something else
  // there.
  static bool AreMeantFor(double reactions);

  // Whether a tap there would be a click.
  static bool WouldCount(Vector2 point);
  // How long somebody needs to see what has come, in seconds.
  static void SetReactionTime(double seconds);

  static void Step();
};

}  // namespace vexmo
