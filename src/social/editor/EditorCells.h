#pragma once

#include "social/avatar/UserAvatar.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::social {

constexpr size_t CellsPerRow = 3;

struct ColorPickerCellData : ui::FixedCellData<200> {
  Action<const CosmeticComponentPublicData&> ColorChanged;
  CosmeticComponentPublicData Worn;  // without an item when the avatar has none of the type
  std::vector<AvatarColor*> Colors;
  const AvatarColor* Selected = nullptr;
};

struct AvatarItemRowCellData : ui::FixedCellData<350> {
  Action<const CosmeticComponentPublicData&> CellSelected;
  CosmeticComponentPublicData Worn;
  CosmeticsAvatarPublicData Preview;  // that each cell puts its item on
  std::vector<AvatarComponent*> Items;
  size_t First = 0;  // of these among the page's
};

}  // namespace vexmo::social
