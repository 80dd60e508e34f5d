/*
 * Builds one material per colour and writes the tints into it.
 */
#include "ui/widgets/looks/CustomColor.h"

namespace vexmo::ui {

// The base counts only when a copy is made: a later call with another base still gets the first
// copy. A forced call makes a new material, and holders of the old one keep that.
const MaterialRef& CustomColor::GetMaterial(const MaterialRef& base, bool force) {
  if (_material && !force) return _material;
  _material = base ? base->Copy() : std::make_shared<Material>();
  ApplyTints(*_material, *this);
  return _material;
}

void ApplyTints(Material& material, const CustomColor& colour) {
  material.Set("_Color1", colour.Tint1);
  material.Set("_Color2", colour.Tint2);
  material.Set("_Grey1", colour.Grey1);
  material.Set("_Grey2", colour.Grey2);
}

const Register<CustomColor, TwoColorTintedColor> registered;

}  // namespace vexmo::ui
