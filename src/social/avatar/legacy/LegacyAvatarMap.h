#pragma once

#include "social/avatar/catalogue/AvatarColor.h"
#include "social/avatar/catalogue/AvatarComponent.h"
#include "social/avatar/legacy/AvatarGraphics.h"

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
  void SetItem(int type, int number, LegacyAvatarMappedItem item);

  void OnLoad() override;

  static constexpr auto Fields() {
    return FieldTable(Field("types", &LegacyAvatarMap::_types),
                      Optional("graphics", &LegacyAvatarMap::_legacyGraphics));
  }

 private:
  bool HasPlace(int type, int number) const;

  std::vector<std::vector<LegacyAvatarMappedItem>> _types;
  Ref<AvatarGraphics> _legacyGraphics;  // sizes a new map
};

}  // namespace vexmo::social
