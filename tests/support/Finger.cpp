/*
 * Turns taps and swipes into pointer input and runs a frame after each change, so that the game
 * sees every state by itself. MakePanel supplies an object to touch that paints nothing.
 */
#include "tests/support/Finger.h"

#include "engine/Engine.h"
#include "engine/canvas/Graphic.h"
#include "engine/input/Taps.h"

namespace vexmo {

namespace {
class Panel : public Graphic {
 public:
  void Draw(Painter&) override {}
};
}  // namespace

void Tap(Vector2 point) {
  Taps::CountAtOnce();
  Input::PointerDown(point);
  RunFrame();
  Input::PointerUp(point);
  RunFrame();
}

void Tap(const GameObject& object) { Tap(object.Transform.WorldBounds().Centre()); }

void Swipe(Vector2 from, Vector2 to, int frames) {
  Taps::CountAtOnce();
  Input::PointerDown(from);
  RunFrame();
  for (int i = 1; i <= frames; ++i) {
    // With 5 frames the finger is a fifth of the way after the first and exactly at the end after
    // the last.
    Input::PointerMove(Mix(from, to, static_cast<float>(i) / static_cast<float>(frames)));
    RunFrame();
  }
  Input::PointerUp(to);
  RunFrame();
}

GameObject& MakePanel(const std::string& name, Vector2 centre, Vector2 size, GameObject* parent) {
  GameObject& panel = GameObject::Make(name, parent);
  panel.Transform.SetSize(size);
  panel.Transform.SetPosition(centre);
  panel.AddComponent<Panel>();
  return panel;
}

}  // namespace vexmo
