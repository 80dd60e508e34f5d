#pragma once

#include "engine/canvas/Image.h"
#include "social/avatar/AvatarRecord.h"

namespace vexmo::social {

struct AvatarSubComponent;

// One slot of the rig: the image beside it, and the object that an item may bring along.
class AvatarRiggedPart : public Component {
 public:
  // The model is that of the slot's rigged type; an inherited colour is written into it. Both may be none.
  void Apply(const AvatarSubComponent* subComponent, AvatarComponentModel* model);
  void SetSprite(SpriteRef sprite);
  void SetDefaultSprite();
  void SetAlternativeSprite(int index);  // 0 is the item's own

  void SetInheritedColor(AvatarColor* colour);
  void SetInheritedColorIfColorIsMissing(AvatarColor* colour);
  void TryAnimateFrame(const std::string& state);

  void CompleteTemplate() override;

  static constexpr auto Fields() {
    return FieldTable(Field("image", &AvatarRiggedPart::_image), Field("static", &AvatarRiggedPart::_staticMaterial));
  }

 private:
  void UpdateMaterial();
  void UpdateMaterial(AvatarColor& colour);

  Ref<Image> _image;
  bool _staticMaterial = false;  // its art keeps its own colours
  Ref<GameObject> _object;
  const AvatarSubComponent* _subComponent = nullptr;
  AvatarComponentModel* _model = nullptr;
};

}  // namespace vexmo::social
