/*
 * Holds the reactions as data: entries that pair a type with a clip, and the asset that lists them
 * for lookup by type.
 */
#pragma once

#include "engine/motion/Clip.h"
#include "engine/objects/DataAsset.h"
#include "social/avatar/AvatarAnimationType.h"

namespace vexmo::social {

struct AvatarAnimation {
  AvatarAnimationType AnimationType = AvatarAnimationType::Win;
  // Without a clip the reaction still animates the frame, since PlayGeneralAnimation just returns
  // on null.
  ClipRef GeneralAnimation;

  static constexpr auto Fields() {
    return FieldTable(Field("type", &AvatarAnimation::AnimationType),
                      Field("clip", &AvatarAnimation::GeneralAnimation));
  }
};

// The clip of each reaction that an avatar can show.
class AvatarAnimationSource : public DataAsset {
 public:
  // The pointer leads into _animations and holds only as long as that list is unchanged.
  const AvatarAnimation* GetAnimation(AvatarAnimationType type) const;  // or none

  static constexpr auto Fields() { return FieldTable(Field("animations", &AvatarAnimationSource::_animations)); }

 private:
  std::vector<AvatarAnimation> _animations;
};

}  // namespace vexmo::social
