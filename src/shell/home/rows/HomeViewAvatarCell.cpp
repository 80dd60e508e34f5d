#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"

namespace vexmo::shell {

namespace {

// The player's face and name keep themselves up to date.
class HomeViewAvatarCell : public ui::CellView<HomeViewAvatarCellData> {
 public:
  void Init() override {}
};

}  // namespace

const Register<HomeViewAvatarCell> registered;

}  // namespace vexmo::shell
