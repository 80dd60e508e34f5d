/*
 * Turns steps into what fingers, keys and the wheel do, sent to the game's input at places on the
 * canvas. Targets are looked up at the moment of use, so a step acts on what is on the screen
 * then. A drag is spread over frames, and Scroll repeats such drags until its target can be
 * reached.
 */
#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

void Press(const Step& step) {
  const std::map<std::string, Key> keys{
      {"back", Key::Escape}, {"enter", Key::Return}, {"down", Key::Down}, {"tab", Key::Tab}, {"F1", Key::F1}};
  // An unknown key is a mistake in the walk's text, so it throws rather than press nothing.
  if (!keys.contains(step.Word(1))) throw std::invalid_argument("no key is named " + step.Word(1));
  Input::KeyDown(keys.at(step.Word(1)));
}

void Erase(const Step&) {
  Input::KeyDown(KeyPress{Key::A, false, true});
  Input::KeyDown(Key::Backspace);
}

Vector2 PlaceOf(const Step& step) {
  const GameObject* object = Target::At(step, 1).Find();
  if (!object) throw std::runtime_error(step.Word(1) + " is not on the screen");
  return object->Transform.WorldBounds().Centre();
}

Vector2 Towards(const Step& step, float distance) {
  const auto towards = [&](const char* side) { return step.Word(2) == side ? distance : 0; };
  // Up and right are positive: "left" with 320 gives (-320, 0). A word that names no side gives no
  // movement at all.
  return {towards("right") - towards("left"), towards("up") - towards("down")};
}

void Drag(Walk& walk, const Step& step, float distance, bool isFling) {
  const Vector2 way = Towards(step, distance);
  // The place is read once before the finger goes down, as the object may move along with it.
  const Vector2 start = PlaceOf(step);
  // Over 320 units a fling moves 80 a frame, a drag about 21.
  const int frames = isFling ? 4 : 15;
  Input::PointerDown(start);
  for (int i = 1; i <= frames; ++i) {
    walk.PassFrame();
    Input::PointerMove(start + way * (float(i) / frames));
  }
  // A drag rests before the finger lifts, while a fling lifts in full motion.
  if (!isFling) walk.PassTime(0.2);
  Input::PointerUp(start + way);
}

void TurnWheel(Walk& walk, const Step& step) {
  Input::Wheel(PlaceOf(step), Towards(step, float(step.Number(3))));
  walk.PassTime(0.5);
}

// Drags a list bit by bit, until the target lies in it and clear of the screen's edges and bars.
void Scroll(Walk& walk, const Step& step) {
  // The list is word 1, the direction word 2 and the target word 4.
  const Target target = Target::At(step, 4);
  // Leaves 120 free at each side and 220 at top and bottom: on a canvas of 1080 by 1920 it is 840
  // by 1480.
  const Rect clear{120, 220, CanvasSize().x - 240, CanvasSize().y - 440};
  walk.WaitUntil([&] { return Target::At(step, 1).Find() != nullptr; });
  for (int drags = 0; drags < 30; ++drags) {
    // Lets the list come to rest before positions are read, or the target could still move on
    // after it was found.
    walk.PassTime(0.5);
    const GameObject *list = Target::At(step, 1).Find(), *found = target.Find();
    // A target that isn't found gets the point (0, 0), which lies outside the clear area, so the
    // dragging goes on.
    const Vector2 centre = found ? found->Transform.WorldBounds().Centre() : Vector2();
    if (list && clear.Contains(centre) && list->Transform.WorldBounds().Contains(centre)) return;
    Drag(walk, step, 380, false);
  }
  throw std::runtime_error(target.name + " never came into sight");
}

const Steps registered([](Walk& walk) {
  // Shared by "note" and "again", so that a walk can tap the same place once more even when the
  // object there has gone or changed. "note" has to come first.
  const auto noted = std::make_shared<Vector2>();
  walk.Teach("tap", [&walk](const Step& step) { walk.Tap(Target::At(step, 1)); });
  walk.Teach("choose language", [&walk](const Step&) { walk.Tap(Target{"British"}); });
  walk.Teach("tap beside", [&walk](const Step&) { walk.TapAt({CanvasSize().x / 2, CanvasSize().y - 100}); });
  walk.Teach("note", [noted](const Step& step) { *noted = PlaceOf(step); });
  walk.Teach("again", [&walk, noted](const Step&) { walk.TapAt(*noted); });
  // Without a number the finger stays down for one second.
  walk.Teach("hold",
             [&walk](const Step& step) { walk.Tap(Target::At(step, 1), step.words.size() > 2 ? step.Number(2) : 1); });
  walk.Teach("drag", [&walk](const Step& step) { Drag(walk, step, float(step.Number(3)), false); });
  walk.Teach("fling", [&walk](const Step& step) { Drag(walk, step, float(step.Number(3)), true); });
  walk.Teach("wheel", [&walk](const Step& step) { TurnWheel(walk, step); });
  walk.Teach("scroll", [&walk](const Step& step) { Scroll(walk, step); });
  walk.Teach("type", [](const Step& step) { Input::Typed(step.Word(1)); });
  walk.Teach("erase", Erase);
  walk.Teach("press", Press);
});

}  // namespace

}  // namespace vexmo::walks
