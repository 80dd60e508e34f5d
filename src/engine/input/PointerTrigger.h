#pragma once

#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"

namespace vexmo {

// Lets code listen for fingers on any object: object.AddComponent<PointerTrigger>().OnDown.Add(...).
class PointerTrigger : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  Event<const PointerEvent&> OnDown;
  Event<const PointerEvent&> OnUp;

  void OnPointerDown(const PointerEvent& event) override { OnDown(event); }
  void OnPointerUp(const PointerEvent& event) override { OnUp(event); }
};

}  // namespace vexmo
