#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"

namespace vexmo::shell {

namespace {

class HomeViewNoGamesCell : public ui::CellView<HomeViewNoGamesCellData> {
 public:
  void Init() override {}
};

const RegisterComponent<HomeViewNoGamesCell> registered("HomeViewNoGamesCell");

}  // namespace

}  // namespace vexmo::shell
