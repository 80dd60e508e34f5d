#pragma once

#include "engine/canvas/Canvas.h"

namespace vexmo {

// What a person works with: buttons, toggles, text fields.
class Control : public Component {
 public:
  bool IsInteractable = true;

  // Switched on, and no group above forbids it.
  bool Reacts() const { return IsInteractable && IsActiveAndEnabled() && Canvas::IsInteractable(Object()); }

  static constexpr auto Fields() { return FieldTable(Field("interactable", &Control::IsInteractable)); }
};

}  // namespace vexmo
