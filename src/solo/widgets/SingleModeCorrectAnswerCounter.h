#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "solo/widgets/SingleModeAnswerMarker.h"

namespace vexmo::solo {

// A marker for each question of a level or a tier, filled from the left.
class SingleModeCorrectAnswerCounter : public Component {
 public:
  void Init(int questionCount);  // unseen until it fades in
  void AddCorrectAnswer(bool animate = true);
  void FadeIn(float delay);

  static constexpr auto Fields() {
    using C = SingleModeCorrectAnswerCounter;
    return FieldTable(Field("markers", &C::_markers), Field("group", &C::_canvasGroup), Optional("star", &C::_star));
  }

 private:
  std::vector<Ref<SingleModeAnswerMarker>> _markers;
  Ref<CanvasGroup> _canvasGroup;
  Ref<GameObject> _star;  // shown when all are right
  int _questionCount = 0;
  int _next = 0;
};

}  // namespace vexmo::solo
