#include "social/avatar/rig/AvatarAnimationSource.h"

namespace vexmo::social {

const RegisterAsset<AvatarAnimationSource> avatarAnimationSource("AvatarAnimationSource");

const AvatarAnimation* AvatarAnimationSource::GetAnimation(AvatarAnimationType type) const {
  const auto found = std::ranges::find(_animations, type, &AvatarAnimation::AnimationType);
  return found == _animations.end() ? nullptr : &*found;
}

}  // namespace vexmo::social
