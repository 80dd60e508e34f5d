#pragma once

#include "engine/canvas/Material.h"
#include "engine/objects/DataAsset.h"

namespace vexmo::ui {

// Two tints for the dark and the light parts of a picture, or for the two ends of a gradient.
class CustomColor : public DataAsset {
 public:
  Colour Tint1;
  Colour Tint2;
  float Grey1 = 0.5f;
  float Grey2 = 0.5f;

  // One for all images in this colour, copied from `base` when it is first asked for, or when it is forced.
  const MaterialRef& GetMaterial(const MaterialRef& base, bool force = false);

  static constexpr auto Fields() {
    using C = CustomColor;
    return FieldTable(Field("tint1", &C::Tint1), Field("tint2", &C::Tint2), Field("grey1", &C::Grey1),
                      Field("grey2", &C::Grey2));
  }

 private:
  MaterialRef _material;
};

// A colour of the game's widgets: assets/data/Colours.table.json.
class TwoColorTintedColor : public CustomColor {};

// Gives a material the tints and grey levels of a colour.
void ApplyTints(Material& material, const CustomColor& colour);

}  // namespace vexmo::ui
