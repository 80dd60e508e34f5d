/*
 * Tints an image in one of two ways: UpdateMaterial takes the material shared through a colour,
 * SetMaterial makes a private copy. The other methods write to whichever is current, so a blend
 * level set on a shared material shows on the other images that use it.
 */
#include "ui/widgets/looks/CustomTintedImage.h"

namespace vexmo::ui {

void CustomTintedImage::UpdateMaterial(CustomColor* colour, bool force) {
  if (colour) Image::SetMaterial(colour->GetMaterial(_customMaterial, force));
}

void CustomTintedImage::SetMaterial(MaterialRef material) {
  _customMaterial = std::move(material);
  Image::SetMaterial(_customMaterial ? _customMaterial->Copy() : nullptr);
  RefreshColor();
}

void CustomTintedImage::RefreshColor() {
  if (!Material()) return;
  if (_customMaterial) Material()->Set("_ReferenceColor", _customMaterial->VectorOf("_ReferenceColor"));
  if (_customColor) ApplyTints(*Material(), *_customColor);
}

void CustomTintedImage::SetBlendLevel(float level) {
  if (Material()) Material()->Set("_BlendLevel", level);
}

Tween CustomTintedImage::DOBlendLevel(float level, float duration) {
  const MaterialRef material = Material();
  if (!material) return {};
  // Starts from the present level. The step holds the material itself, so if the image gets
  // another one meanwhile, the tween goes on with the old.
  return Tween::Value(this, material->NumberOf("_BlendLevel"), level, duration,
                      [material](float value) { material->Set("_BlendLevel", value); });
}

const Register<CustomTintedImage> registered;

}  // namespace vexmo::ui
