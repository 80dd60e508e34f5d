/*
 * Groups item types under one icon, with both filled from asset data and read through const
 * accessors.
 */
#pragma once

#include "social/avatar/catalogue/AvatarComponentType.h"

namespace vexmo::social {

// A tab of the avatar editor.
class AvatarComponentTypeGroup : public DataAsset {
 public:
  const SpriteRef& TabIcon() const { return _tabIcon; }
  // Hands out the list itself, not a copy, so the reference lasts no longer than this asset.
  const std::vector<Ref<AvatarComponentType>>& AvatarComponentTypes() const { return _avatarComponentTypes; }

  static constexpr auto Fields() {
    using G = AvatarComponentTypeGroup;
    return FieldTable(Field("tabIcon", &G::_tabIcon), Field("types", &G::_avatarComponentTypes));
  }

 private:
  SpriteRef _tabIcon;
  std::vector<Ref<AvatarComponentType>> _avatarComponentTypes;
};

}  // namespace vexmo::social
