/*
 * Lists what a finger could press or drag at this moment. The canvas walk gathers what is shown,
 * and reading its result backwards puts the front first. A graphic that takes touches is cut to
 * its visible area, given a point that nothing in front covers, and traced to the object that
 * would take the tap or the drag. The covers grow as the loop goes back, so its order decides what
 * counts as hidden.
 */
#include "walks/random/Touchable.h"

#include "engine/canvas/CanvasWalk.h"
#include "engine/canvas/Control.h"
#include "engine/canvas/Text.h"
#include "engine/input/PointerHandlers.h"
#include "engine/objects/World.h"

namespace vexmo::walks {

namespace {

// The middle, or a place near an edge: a popup's shade shows only there.
std::optional<Vector2> UncoveredPoint(const Rect& area, const std::vector<Rect>& covers) {
  static constexpr Vector2 shares[] = {{0.5f, 0.5f}, {0.5f, 0.97f}, {0.5f, 0.03f}, {0.03f, 0.5f}, {0.97f, 0.5f}};
  // The first share that is free wins: for an area of 200 by 100 at the origin they give (100,
  // 50), (100, 97), (100, 3), (6, 50) and (194, 50).
  for (const Vector2 share : shares) {
    const Vector2 point = area.Min() + area.Size() * share;
    if (std::ranges::none_of(covers, [&](const Rect& cover) { return cover.Contains(point); })) return point;
  }
  return std::nullopt;
}

GameObject* TakerOfTap(GameObject& touched) {
  GameObject* taker = pointer::TakerOf<ClickHandler>(&touched);
  // Only without a click handler does a pointer-down handler count. A click handler whose control
  // doesn't react gives null and isn't replaced by another.
  if (!taker) return pointer::TakerOf<PointerDownHandler>(&touched);
  const Control* control = taker->GetComponent<Control>();
  return !control || control->Reacts() ? taker : nullptr;
}

}  // namespace

bool Touchable::Leaves() const {
  static constexpr std::string_view ends[] = {"/Back",   "/Close",   "/Cancel", "/Leave",
                                              "/GiveUp", "/Decline", "/Pause",  "/Blur"};
  return std::ranges::any_of(ends, [&](std::string_view end) { return path.ends_with(end); });
}

bool Touchable::StartsGame() const { return path.find("/Starter/") != path.npos || path.ends_with("/Play"); }

std::string Touchable::Label() const {
  const Text* text = object->GetComponentInChildren<Text>();
  return text ? text->PlainContent() : "";
}

std::vector<Touchable> FindTouchables() {
  CanvasWalk canvas(CanvasWalk::Purpose::Finger);
  for (const GameObject* root : World::Get().Roots()) canvas.Visit(*root);
  const auto all = canvas.Finish();

  const Rect screen = WholeCanvas();
  std::vector<Touchable> found;
  std::vector<Rect> covers;
  // A button made of several graphics is listed once, at the point of the frontmost one that has a
  // free place. The flag lets the same object stand once for taps and once for drags.
  std::set<std::pair<GameObject*, bool>> known;
  for (auto shown = all.rbegin(); shown != all.rend(); ++shown) {
    if (!shown->graphic->TakesTouches()) continue;
    const Painter::State& state = shown->state;
    const Rect area =
        Intersection(Intersection(BoundsOf(state.matrix, state.area), state.clip.value_or(screen)), screen);
    // What is clipped away or off the screen has no area left. It can't be touched and covers
    // nothing either.
    if (area.width < 1 || area.height < 1) continue;
    const auto point = UncoveredPoint(area, covers);
    if (!point) continue;
    const auto add = [&](GameObject* taker, bool isDragged) {
      if (!taker || !known.emplace(taker, isDragged).second) return;
      const std::string path = taker->Path(), held = taker->ChildCount() > 0 ? taker->Child(0).Name : "";
      found.push_back({taker, path, *point, isDragged, path + ":" + held});
    };
    add(TakerOfTap(shown->graphic->Object()), false);
    add(pointer::TakerOf<DragHandler>(&shown->graphic->Object()), true);
    // Added even if nobody takes the tap, since the graphic still keeps fingers from what lies
    // behind. It comes after the search for its own point, or it would cover itself.
    covers.push_back(area);
  }
  return found;
}

}  // namespace vexmo::walks
