/*
 * A row whose button calls `GoToTop` on the row's data.
 */
#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

namespace {

class HomeViewBottomCell : public ui::CellView<HomeViewBottomCellData> {
 public:
  void Init() override {}
  void Awake() override {
    // Hooked up once, yet `_data` is read at the click, so the handler follows what the cell holds
    // by then.
    _upButton->OnClick.Add({this, [this] { _data->GoToTop(); }});
  }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("upButton", &HomeViewBottomCell::_upButton)); }

 private:
  Ref<ui::VXButton> _upButton;
};

}  // namespace

const Register<HomeViewBottomCell> registered;

}  // namespace vexmo::shell
