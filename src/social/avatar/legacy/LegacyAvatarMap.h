#pragma once

#include "social/avatar/catalogue/AvatarColor.h"
#include "social/avatar/catalogue/AvatarComponent.h"

namespace vexmo::social {

struct LegacyAvatarMappedSubItem {
  Ref<AvatarComponent> Component;
  Ref<AvatarColor> Color;  // none: the default of the item's type

  static constexpr auto Fields() {
    using S = LegacyAvatarMappedSubItem;
    return FieldTable(Field("item", &S::Component), Optional("colour", &S::Color));
  }
};
using LegacyAvatarMappedItem = std::vector<LegacyAvatarMappedSubItem>;

// Which items of the catalogue stand for each number of an old avatar code.
class LegacyAvatarMap : public DataAsset {
 public:
  LegacyAvatarMappedItem GetItem(int type, int number) const;  // empty where nothing is mapped

  static constexpr auto Fields() { return FieldTable(Field("types", &LegacyAvatarMap::_types)); }

 private:
  std::vector<std::vector<LegacyAvatarMappedItem>> _types;
};

}  // namespace vexmo::social
