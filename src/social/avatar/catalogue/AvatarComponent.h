#pragma once

#include "engine/canvas/Sprite.h"
#include "engine/motion/Clip.h"
#include "engine/objects/DataAsset.h"
#include "social/avatar/catalogue/Cosmetic.h"

namespace vexmo::social {

// Marks the root of a template that an item brings into its slot, such as the sparkles of a frame.
class AvatarRiggedPartObject : public Component {};

// What an item shows in one slot of the rig.
struct AvatarSubComponent {
  SpriteRef Sprite;
  Ref<AvatarRiggedPartObject> Object;
  std::vector<SpriteRef> AlternativeSprites;  // that clips switch to, counted from 1

  static constexpr auto Fields() {
    using S = AvatarSubComponent;
    return FieldTable(Field("sprite", &S::Sprite), Optional("object", &S::Object),
                      Field("alternatives", &S::AlternativeSprites));
  }
};

// An item that an avatar can wear. Its name is what a stored avatar holds.
class AvatarComponent : public DataAsset, public Cosmetic {
 public:
  bool isProduct = false;
  std::string productName;

  const std::vector<AvatarSubComponent>& SubComponents() const { return _subComponents; }
  const ClipRef& AnimationClip() const { return _animationClip; }  // played when it is put on; may be none
  bool ShowInEditor() const { return _showInEditor; }
  bool IsNewProduct() const;  // the player has just won it

  static constexpr auto Fields() {
    using C = AvatarComponent;
    return ExtendFields<Cosmetic>(Field("slots", &C::_subComponents), Field("clip", &C::_animationClip),
                                  Field("showInEditor", &C::_showInEditor), Field("isProduct", &C::isProduct),
                                  Field("productName", &C::productName));
  }

 private:
  std::vector<AvatarSubComponent> _subComponents;
  ClipRef _animationClip;
  bool _showInEditor = true;
};

}  // namespace vexmo::social
