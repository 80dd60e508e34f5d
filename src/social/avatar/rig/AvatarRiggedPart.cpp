/*
 * Dresses one slot of an avatar with an item's sprite and object, and tints the image with the
 * model's colour. Apply keeps pointers to the item and the model, which the later sprite and
 * colour calls read, so both have to outlive that use. With a model, a colour inherited from
 * another slot is written into it first and drawn from there.
 */
#include "social/avatar/rig/AvatarRiggedPart.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Template.h"
#include "social/avatar/catalogue/AvatarComponentType.h"

namespace vexmo::social {

void AvatarRiggedPart::CompleteTemplate() {
  if (!_image) _image = GetComponent<Image>();
}

void AvatarRiggedPart::Apply(const AvatarSubComponent* subComponent, AvatarComponentModel* model) {
  _subComponent = subComponent;
  _model = model;
  // Needs the item and the model stored above: one gives the sprite, the other the tint.
  SetDefaultSprite();
  if (_object) _object->DestroyAtOnce();
  if (subComponent && subComponent->Object) _object = Instantiate(subComponent->Object->Object(), &Object());
  // Comes last, because either a sprite or an object is enough to keep the slot active.
  _image->Object().SetActive(_image->Sprite() || _object);
}

void AvatarRiggedPart::SetSprite(SpriteRef sprite) {
  _image->SetEnabled(sprite != nullptr);
  _image->SetSprite(std::move(sprite));
  UpdateMaterial();
}

void AvatarRiggedPart::SetDefaultSprite() { SetSprite(_subComponent ? _subComponent->Sprite : nullptr); }

void AvatarRiggedPart::SetAlternativeSprite(int index) {
  // Index 1 stands for AlternativeSprites[0], so with three alternatives 3 is the last index that
  // works and 4 is ignored.
  if (!_subComponent || index < 0 || index > std::ssize(_subComponent->AlternativeSprites)) return;
  SetSprite(index == 0 ? _subComponent->Sprite : _subComponent->AlternativeSprites[index - 1]);
}

void AvatarRiggedPart::UpdateMaterial() {
  if (_model && _model->Color && !_staticMaterial) UpdateMaterial(*_model->Color);
}

void AvatarRiggedPart::UpdateMaterial(AvatarColor& colour) {
  _image->SetMaterial(colour.GetMaterial(_image->Material()));
}

void AvatarRiggedPart::SetInheritedColor(AvatarColor* colour) {
  if (!colour) return;
  if (!_model) return UpdateMaterial(*colour);
  _model->Color = colour;
  UpdateMaterial();
}

void AvatarRiggedPart::SetInheritedColorIfColorIsMissing(AvatarColor* colour) {
  if (!_model || !_model->Color) SetInheritedColor(colour);
}

void AvatarRiggedPart::TryAnimateFrame(const std::string& state) {
  if (auto* animator = _object ? _object->GetComponent<Animator>() : nullptr) animator->Play(state);
}

const Register<AvatarRiggedPart> registered;

}  // namespace vexmo::social
