/*
 * A row whose view takes nothing from its data, so `Init` is empty.
 */
#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"

namespace vexmo::shell {

namespace {

class HomeViewNoGamesCell : public ui::CellView<HomeViewNoGamesCellData> {
 public:
  void Init() override {}
};

}  // namespace

const Register<HomeViewNoGamesCell> registered;

}  // namespace vexmo::shell
