#pragma once

#include "engine/motion/ClipPlayer.h"

namespace vexmo::ui {

// Plays the clips of a view and tells when they have ended. Starting one drops whatever another was to tell.
class UIViewAnimator : public Component {
 public:
  // Without a clip, and none set here, the answer comes at once.
  void PlayAnimationShow(ClipRef clip, Action<> onComplete);
  void PlayAnimationHide(ClipRef clip, Action<> onComplete);
  void PlayCustomAnimation(const ClipRef& clip, Action<> onComplete);
  // One of the player's own clips, with nobody told of its end.
  void PlayAnimationWithDelay(const std::string& name, float delay);

  // It is under way, and its end will be told.
  bool IsShowing() const { return _showEnd.IsPending() && _showCompleteDelegate; }
  bool IsHiding() const { return _hideEnd.IsPending() && _hideCompleteDelegate; }

  // The next show, or hide, uses the clip for clones.
  void EnableRunCloneAnimationShowOnce();
  void EnableRunCloneAnimationHideOnce();

  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using A = UIViewAnimator;
    return FieldTable(Optional("animation", &A::_animation), Field("overrideShow", &A::_overrideAnimationShow),
                      Field("overrideHide", &A::_overrideAnimationHide), Field("cloneShow", &A::_cloneAnimationShow),
                      Field("cloneHide", &A::_cloneAnimationHide));
  }

 private:
  void Restart(const ClipRef& clip);
  DelayedCall CallWhenDone(double seconds, Action<> UIViewAnimator::*callback);
  Routine PlayLater(std::string name, float delay);

  Ref<ClipPlayer> _animation;
  ClipRef _overrideAnimationShow, _overrideAnimationHide;  // in place of whatever the displayer passes
  ClipRef _cloneAnimationShow, _cloneAnimationHide;
  bool _runCloneAnimationShowOnce = false;
  bool _runCloneAnimationHideOnce = false;
  DelayedCall _showEnd, _hideEnd;
  Action<> _showCompleteDelegate, _hideCompleteDelegate, _customAnimationDelegate;
};

}  // namespace vexmo::ui
