/*
 * Finds the object that a step speaks of: it goes through what lies below the active roots and
 * keeps the last match that can be seen. Texts are compared by Target::Means, which can be
 * exchanged, so a walk can also be played where the wording differs.
 */
#include "walks/Target.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/objects/World.h"
#include "platform/ScreenReaderElement.h"

namespace vexmo::walks {

namespace {

bool IsOnScreen(const GameObject& object) {
  const Vector2 canvas = CanvasSize();
  const Rect seen = Intersection(object.Transform.WorldBounds(), {0, 0, canvas.x, canvas.y});
  // An object that merely touches the edge of the canvas from outside has no area left here and
  // doesn't count.
  return seen.width > 0 && seen.height > 0 && Canvas::IsShown(object);
}

bool ShowsText(const GameObject& object, const std::string& wanted) {
  if (const Text* text = object.GetComponent<Text>();
      text && text->IsActiveAndEnabled() && Target::Means(text->PlainContent(), wanted))
    return true;
  const auto* element = object.GetComponent<platform::ScreenReaderElement>();
  return element && element->IsActiveAndEnabled() && Target::Means(element->SpokenText, wanted);
}

bool IsNamed(const GameObject& object, const std::string& name) {
  if (name.find('/') == name.npos) return object.Name == name;
  // The slash makes whole names match: "Row/Buy" fits "Shop/Row/Buy" but not "Shop/BigRow/Buy".
  return object.Path().ends_with("/" + name);
}

}  // namespace

GameObject* Target::Find() const {
  GameObject* found = nullptr;
  for (GameObject* root : World::Get().Roots()) {
    if (!root->IsActive()) continue;
    root->ForEachBelow(
        [&](GameObject& object) {
          const bool isMeant = isText ? ShowsText(object, name) : IsNamed(object, name);
          if (isMeant && IsOnScreen(object)) found = &object;  // the last one drawn lies in front
        },
        false);
  }
  return found;
}

}  // namespace vexmo::walks
