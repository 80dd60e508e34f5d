#pragma once

#include "engine/motion/ClipPlayer.h"
#include "services/activation/CustomActivator.h"

namespace vexmo::ui {

// Shows and hides its object with a clip each. While one of them plays it doesn't count as active; hidden then, it is
// gone at once and nobody is told. Below a view that is covered, the clip waits, and so does whoever wants to know.
class AnimationActivator : public services::CustomActivator {
 public:
  void Show(Action<> shown = {}, float delay = 0) override;
  void Hide(Action<> hidden = {}, float delay = 0) override;
  bool IsActive() const override { return Object().IsActiveInHierarchy() && !_animation->IsPlaying(); }

  static constexpr auto Fields() {
    using A = AnimationActivator;
    return FieldTable(Field("animation", &A::_animation), Field("show", &A::_animClipShow),
                      Field("hide", &A::_animClipHide));
  }

 private:
  Routine Play(ClipRef clip, Action<> done);

  RoutineHandle _playing;
  Ref<ClipPlayer> _animation;
  ClipRef _animClipShow;
  ClipRef _animClipHide;
};

}  // namespace vexmo::ui
