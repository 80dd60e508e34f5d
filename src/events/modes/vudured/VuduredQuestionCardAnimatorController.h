#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/core/Routine.h"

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
  struct Place {
    Vector2 position;
    Vector3 scale;
  };

  void MoveUp(size_t card, double seconds, double delay);

  std::vector<Ref<CanvasGroup>> _cards;  // front to back
  Ref<CanvasGroup> _fourthQuestionCardCanvas;
  float _animationDuration = 0.2f;
  std::vector<Place> _places;  // as the view file has them
};

}  // namespace vexmo::events
