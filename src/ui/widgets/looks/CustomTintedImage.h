#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Tween.h"
#include "ui/widgets/looks/CustomColor.h"

namespace vexmo::ui {

// An image whose shades are replaced by the two tints of a colour. All that show the same colour share its material.
class CustomTintedImage : public Image {
 public:
  void SetColor() { UpdateMaterial(_customColor, false); }  // its own
  void SetColor(CustomColor* colour) { UpdateMaterial(colour, false); }
  void UpdateMaterial(CustomColor* colour, bool force);

  // The image gets a copy of its own, in its own colour.
  void SetMaterial(MaterialRef material);
  void RefreshColor();

  // From the picture as it was drawn at 0 to the tinted one at 1.
  void SetBlendLevel(float level);
  Tween DOBlendLevel(float level, float duration);

  void Awake() override { SetColor(); }

  static constexpr auto Fields() {
    using C = CustomTintedImage;
    return ExtendFields<Image>(Optional("customColor", &C::_customColor), Field("customMaterial", &C::_customMaterial));
  }

 private:
  Ref<TwoColorTintedColor> _customColor;
  MaterialRef _customMaterial;  // copied for each colour
};

}  // namespace vexmo::ui
