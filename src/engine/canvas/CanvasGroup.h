#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo {

// Shows everything below it more faintly, and switches touches off for all of it.
class CanvasGroup : public Component {
 public:
  static constexpr auto role = CanvasRole::Group;

  float Alpha = 1;
  bool IsInteractable = true;  // buttons below react
  bool TakesTouches = true;    // else touches go through to what lies behind

  static constexpr auto Fields() {
    return FieldTable(Field("alpha", &CanvasGroup::Alpha), Field("interactable", &CanvasGroup::IsInteractable),
                      Field("touches", &CanvasGroup::TakesTouches));
  }
};

}  // namespace vexmo
