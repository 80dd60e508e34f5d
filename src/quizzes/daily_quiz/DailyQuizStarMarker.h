#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::quizzes {

// One star of the daily quiz: the template "DailyQuizStar".
class DailyQuizStarMarker : public Component {
 public:
  enum class State { Empty, Full };

  void SetState(State state, bool animate);

  static constexpr auto Fields() {
    using M = DailyQuizStarMarker;
    return FieldTable(Field("empty", &M::_empty), Field("full", &M::_full), Field("animation", &M::_animation));
  }

 private:
  Ref<GameObject> _empty, _full;
  Ref<ClipPlayer> _animation;
};

}  // namespace vexmo::quizzes
