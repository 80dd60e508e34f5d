#pragma once

#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"
#include "engine/motion/Tween.h"

namespace vexmo::ui {

// Answers as soon as a finger touches it or slides onto it.
class TouchButton : public Component, public PointerEnterHandler {
 public:
  Event<> OnClick;

  void OnPointerEnter(const PointerEvent& event) override;

 private:
  Tween _scaleUp;
};

}  // namespace vexmo::ui
