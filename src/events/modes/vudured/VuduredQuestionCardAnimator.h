/*
 * Declares a card that can be shown, placed or moved, with the stack supplying the target and the
 * timing.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/core/Routine.h"

namespace vexmo::events {

// One card of the stack.
class VuduredQuestionCardAnimator : public Component {
 public:
  // A spot in the stack: cards further back differ in both values, so they travel together.
  struct Place {
    Vector2 position;
    Vector3 scale;
  };

  void Show(const Vector3& scale, double delay);  // out of nothing
  void SetScaleAndPosition(const Place& place);
  void AnimateNewQuestion(const Place& place, double seconds, double delay);

  static constexpr auto Fields() { return FieldTable(Field("group", &VuduredQuestionCardAnimator::_canvasGroup)); }

 private:
  Ref<CanvasGroup> _canvasGroup;
};

}  // namespace vexmo::events
