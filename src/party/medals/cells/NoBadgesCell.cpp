/*
 * Provides the view for the empty-list cell, which has nothing to fill in.
 */
#include "party/medals/BadgeCellData.h"
#include "ui/lists/CellView.h"

namespace vexmo::party {

namespace {

class NoBadgesCell : public ui::CellView<NoBadgesCellData> {
 public:
  void Init() override {}
};

}  // namespace

const Register<NoBadgesCell> registered;

}  // namespace vexmo::party
