#pragma once

#include "social/avatar/catalogue/Cosmetic.h"
#include "ui/widgets/looks/CustomColor.h"

namespace vexmo::social {

// Tints the grey art of an item. Its name is what a stored avatar holds.
class AvatarColor : public ui::CustomColor, public Cosmetic {
 public:
  const Colour& Color() const { return _color; }  // of its button in the editor

  static constexpr auto Fields() { return ExtendFields<CustomColor, Cosmetic>(Field("colour", &AvatarColor::_color)); }

 private:
  Colour _color;
};

}  // namespace vexmo::social
