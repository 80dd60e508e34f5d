#pragma once

#include "engine/motion/ClipPlayer.h"
#include "social/avatar/rig/AvatarAnimationSource.h"
#include "social/avatar/rig/AvatarRiggedPart.h"

namespace vexmo::social {

// Plays the clips that items bring along, and the reactions that the game asks for. After a reaction the clips of what
// is worn play again.
class AvatarAnimationController : public Component {
 public:
  // Of an item that is put on, and of the one that it replaces; both may have none.
  void SetComponentAnimation(const ClipRef& clip, const ClipRef& replaced);
  void ClearQueue() { _currentClips.clear(); }

  void PlayAnimation(AvatarAnimationType type);
  void PlayGeneralAnimation(const ClipRef& clip);
  void PlayFrameAnimation(const std::string& state) { _framePart->TryAnimateFrame(state); }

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
  std::vector<ClipRef> _currentClips;  // of what is worn
  ClipRef _generalClip;                // last started
  DelayedCall _nextStep;               // of the latest reaction: its start, then the replay
};

}  // namespace vexmo::social
