#pragma once

#include "social/avatar/AvatarRecord.h"
#include "social/avatar/catalogue/AvatarColor.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::social {

struct ColorPickerCellData : ui::FixedCellData<200> {
  Action<const CosmeticComponentPublicData&> ColorChanged;
  CosmeticComponentPublicData Worn;  // without an item when the avatar has none of the type
  std::vector<AvatarColor*> Colors;
  const AvatarColor* Selected = nullptr;
};

}  // namespace vexmo::social
