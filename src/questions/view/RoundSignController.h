#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Text.h"

namespace vexmo::questions {

// Drops a sign with the round's number over the question view: the template "RoundSign".
class RoundSignController : public Component {
 public:
  void ShowSign(int roundNumber, bool lastRound);
  void HideSign(float delay);

  static constexpr auto Fields() {
    using S = RoundSignController;
    return FieldTable(Field("center", &S::center), Field("title", &S::_title), Field("flags", &S::flags),
                      Field("group", &S::_canvasGroup));
  }

 private:
  float ParentHeight() const { return Transform().ParentRect().height; }

  float center = 0;  // where it rests, in heights of its parent above the middle
  Ref<Text> _title;
  Ref<GameObject> flags;
  Ref<CanvasGroup> _canvasGroup;
};

}  // namespace vexmo::questions
