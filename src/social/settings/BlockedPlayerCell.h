#pragma once

#include "account/VexmoUser.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::social {

struct BlockedPlayerCellData : ui::FixedCellData<144> {
  explicit BlockedPlayerCellData(account::VexmoUser user) : User(std::move(user)) {}
  account::VexmoUser User;
};

}  // namespace vexmo::social
