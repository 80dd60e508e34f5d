#pragma once

#include "social/avatar/AvatarRecord.h"
#include "social/avatar/catalogue/AvatarComponent.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::social {

constexpr size_t CellsPerRow = 3;

struct AvatarItemRowCellData : ui::FixedCellData<350> {
  Action<const CosmeticComponentPublicData&> CellSelected;
  CosmeticComponentPublicData Worn;
  CosmeticsAvatarPublicData Preview;  // that each cell puts its item on
  std::vector<AvatarComponent*> Items;
  size_t First = 0;  // of these among the page's
};

}  // namespace vexmo::social
