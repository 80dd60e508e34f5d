#pragma once

#include "social/avatar/catalogue/AvatarColor.h"

namespace vexmo::social {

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
