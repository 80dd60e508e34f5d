#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/core/Routine.h"
#include "events/modes/vudured/VuduredQuestionCardAnimator.h"

namespace vexmo::events {

// The stack of four cards, the one that is swiped in front. The last is seen only while the others move up.
class VuduredQuestionCardAnimatorController : public Component {
 public:
  void AnimateInCards();
  Routine AnimateNewQuestion();
  void ResetCards();

  static constexpr auto Fields() {
    using C = VuduredQuestionCardAnimatorController;
    return FieldTable(Field("cards", &C::_cards), Field("hindmost", &C::_fourthQuestionCardCanvas),
                      Field("duration", &C::_animationDuration));
  }

 private:
  std::vector<Ref<VuduredQuestionCardAnimator>> _cards;  // front to back
  Ref<CanvasGroup> _fourthQuestionCardCanvas;
  float _animationDuration = 0.2f;
  std::vector<VuduredQuestionCardAnimator::Place> _places;  // as the view file has them
};

}  // namespace vexmo::events
