#pragma once

#include "engine/motion/ClipPlayer.h"
#include "social/avatar/rig/AvatarAnimationSource.h"
#include "social/avatar/rig/AvatarRiggedPart.h"

namespace vexmo::social {

// Plays the clips that items bring along, and the reactions that the game asks for. After a reaction the items' clips
// play again.
class AvatarAnimationController : public Component {
 public:
  // The first of a frame starts at once, the others at its end.
  void SetComponentAnimation(const ClipRef& clip);
  void ClearQueue();

  void PlayAnimation(AvatarAnimationType type);
  void PlayGeneralAnimation(const ClipRef& clip);
  void PlayFrameAnimation(const std::string& state) { _framePart->TryAnimateFrame(state); }

  void LateUpdate() override;

  static constexpr auto Fields() {
    using C = AvatarAnimationController;
    return FieldTable(Field("player", &C::_animation), Field("source", &C::_animationSource),
                      Field("framePart", &C::_framePart));
  }
  static constexpr auto Methods() {
    return MethodTable(Method("PlayFrameAnimation", &AvatarAnimationController::PlayFrameAnimation));
  }

 private:
  void PlayOnce(const ClipRef& clip);
  void StartGeneralAnimation(const ClipRef& clip);

  Ref<ClipPlayer> _animation;
  Ref<AvatarAnimationSource> _animationSource;
  Ref<AvatarRiggedPart> _framePart;
  ClipRef _firstAnim;
  std::vector<ClipRef> _clipQueue;
  std::vector<ClipRef> _currentClips;  // last started together
  ClipRef _generalClip;                // last started
  DelayedCall _nextStep;               // of the latest reaction: its start, then the replay
};

}  // namespace vexmo::social
