#include "party/medals/BadgeCellData.h"
#include "ui/lists/CellView.h"

namespace vexmo::party {

namespace {

class NoBadgesCell : public ui::CellView<NoBadgesCellData> {
 public:
  void Init() override {}
};

const RegisterComponent<NoBadgesCell> noBadgesCell("NoBadgesCell");

}  // namespace

}  // namespace vexmo::party
