#pragma once

#include "party/medals/BadgesViewModel.h"
#include "ui/lists/BaseScroller.h"

namespace vexmo::party {

// Every category in one column, also those without a medal; the most decorated first.
class BadgesScrollView : public ui::BaseScroller<BadgesViewModel> {
 protected:
  void AddCells() override;
};

}  // namespace vexmo::party
