#pragma once

#include <vector>

#include "engine/canvas/Graphic.h"

namespace vexmo {

// Lets everything below it be switched off for the eye and the finger while the objects stay active, and be drawn in
// front of or behind its siblings.
class Canvas : public Component {
 public:
  static constexpr auto role = CanvasRole::Canvas;

  bool IsVisible = true;            // drawn
  bool IsTouchable = true;          // hit by touches, while it is visible
  std::optional<int> SortingOrder;  // none: where the tree has it
  bool IsMasked = true;             // else it floats free of the masks and perspectives above it

  static constexpr auto Fields() {
    return FieldTable(Field("shown", &Canvas::IsVisible), Field("touchable", &Canvas::IsTouchable),
                      Field("sortingOrder", &Canvas::SortingOrder), Field("masked", &Canvas::IsMasked));
  }

  // Draws the whole world, or one object with all below it.
  static void DrawAll(Painter& painter);
  static void DrawTree(Painter& painter, GameObject& root);

  // Everything under a point of the canvas that takes touches, the front first.
  static std::vector<Graphic*> HitAll(Vector2 point);
  // Whether nothing above hides it: an inactive parent, a canvas that is switched off, a group that is clear.
  static bool IsShown(const GameObject& object);
  // Whether the groups above let this react.
  static bool IsInteractable(const GameObject& object);
};

}  // namespace vexmo
