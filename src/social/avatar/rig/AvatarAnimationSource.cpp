/*
 * Finds a reaction's entry by searching the list in order; the first of duplicates wins, and an
 * absent type gives null.
 */
#include "social/avatar/rig/AvatarAnimationSource.h"

namespace vexmo::social {

const AvatarAnimation* AvatarAnimationSource::GetAnimation(AvatarAnimationType type) const {
  const auto found = std::ranges::find(_animations, type, &AvatarAnimation::AnimationType);
  return found == _animations.end() ? nullptr : &*found;
}

const Register<AvatarAnimationSource> registered;

}  // namespace vexmo::social
