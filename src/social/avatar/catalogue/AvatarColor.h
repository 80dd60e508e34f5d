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

class AvatarColorPalette : public DataAsset {
 public:
  AvatarColor* GetAvatarColor(const std::optional<std::string>& id) const;  // or none
  std::vector<AvatarColor*> GetAllColors(bool includeNotAvailable) const;
  AvatarColor* GetRandomColor() const;  // available or not; none of an empty palette

  static constexpr auto Fields() { return FieldTable(Field("colours", &AvatarColorPalette::_colors)); }

 private:
  std::vector<Ref<AvatarColor>> _colors;
};

}  // namespace vexmo::social
