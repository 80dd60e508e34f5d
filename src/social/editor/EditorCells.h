#pragma once

#include "social/avatar/UserAvatar.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::social {

constexpr size_t CellsPerRow = 3;

struct ColorPickerCellData : ui::FixedCellData<200> {
  Ref<UserAvatar> Avatar;
  CosmeticComponentPublicData Worn;  // without an item when the avatar has none of the type
  std::vector<AvatarColor*> Colors;
  const AvatarColor* Selected = nullptr;
};

struct AvatarItemRowCellData : ui::FixedCellData<350> {
  Ref<UserAvatar> Avatar;
  CosmeticComponentPublicData Worn;
  CosmeticsAvatarPublicData Preview;  // that each cell puts its item on
  std::vector<AvatarComponent*> Items;
};

}  // namespace vexmo::social
