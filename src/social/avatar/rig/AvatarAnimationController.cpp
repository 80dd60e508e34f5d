/*
 * Runs two kinds of clips on one player: those of worn items, kept in _currentClips, and the
 * latest reaction. A reaction waits for StartDelay, plays once, and then the worn clips start
 * again. Both waits share _nextStep, so a new reaction cancels what the earlier one had still
 * planned.
 */
#include "social/avatar/rig/AvatarAnimationController.h"

namespace vexmo::social {

namespace {
constexpr double StartDelay = 0.25, ReplayDelay = 0.05;
}

void AvatarAnimationController::SetComponentAnimation(const ClipRef& clip, const ClipRef& replaced) {
  // Comes before the push: if both items bring the same clip, erasing later would remove the new
  // entry too.
  if (replaced) std::erase(_currentClips, replaced);
  if (!clip) return;
  _currentClips.push_back(clip);
  PlayOnce(clip);
}

void AvatarAnimationController::PlayAnimation(AvatarAnimationType type) {
  const AvatarAnimation* animation = _animationSource->GetAnimation(type);
  if (!animation) return;
  PlayGeneralAnimation(animation->GeneralAnimation);
  // The frame is asked at once, while the general clip still waits for StartDelay.
  PlayFrameAnimation(std::string(NameOf(type)));
}

void AvatarAnimationController::PlayGeneralAnimation(const ClipRef& clip) {
  if (!clip) return;
  _animation->Rewind(clip->name);
  _animation->Choose(clip->name);
  _nextStep.Cancel();
  _nextStep = CallAfter(StartDelay, [this, clip] { StartGeneralAnimation(clip); });
}

void AvatarAnimationController::StartGeneralAnimation(const ClipRef& clip) {
  // The calls of a reaction that is still running would change the face in the middle of this one.
  if (const ClipRef earlier = std::exchange(_generalClip, clip)) _animation->Stop(earlier->name);
  PlayOnce(clip);
  _nextStep = CallAfter(clip->length + ReplayDelay, [this] {
    // The list is read when the wait ends, so items changed during the reaction count. A clip of
    // length 2 leads to a replay after 2.05.
    for (const ClipRef& each : _currentClips) PlayOnce(each);
  });
}

void AvatarAnimationController::PlayOnce(const ClipRef& clip) {
  _animation->Add(clip);
  _animation->SetLoops(clip->name, false);
  _animation->Stop(clip->name);
  _animation->Play(clip->name);
}

const Register<AvatarAnimationController> registered;

}  // namespace vexmo::social
