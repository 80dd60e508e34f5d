// Stands in until the canvas is drawn.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/objects/World.h"

namespace vexmo {

// Weak, so that the linker prefers an ordinary definition when there is one. Compares plain
// rectangles, with no regard to masks, layers or sorting orders, and puts later finds in front.
__attribute__((weak)) std::vector<Graphic*> Canvas::HitAll(Vector2 point) {
  std::vector<Graphic*> hit;
  for (Graphic* graphic : World::Get().FindAll<Graphic>())
    if (graphic->TakesTouches() && graphic->IsActiveAndEnabled() && graphic->Transform().ContainsWorldPoint(point))
      hit.insert(hit.begin(), graphic);
  return hit;
}

// Starts at the object itself, and one group that says no is enough.
__attribute__((weak)) bool Canvas::IsInteractable(const GameObject& object) {
  for (const GameObject* each = &object; each; each = each->Parent())
    if (const auto* group = each->GetComponent<CanvasGroup>(); group && !group->IsInteractable) return false;
  return true;
}

}  // namespace vexmo
