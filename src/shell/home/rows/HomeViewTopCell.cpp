#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

namespace {

class HomeViewTopCell : public ui::CellView<HomeViewTopCellData> {
 public:
  void Init() override { _settingsButton->Object().SetActive(bool(_settingsView)); }
  void Awake() override { _settingsButton->OnClick.Add({this, &HomeViewTopCell::SettingsPressed}); }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("settingsButton", &HomeViewTopCell::_settingsButton),
                                  Optional("settingsView", &HomeViewTopCell::_settingsView));
  }

 private:
  void SettingsPressed() { ui::UISystem::Instance()->ShowFullScreen(_settingsView); }

  Ref<ui::VXButton> _settingsButton;
  Ref<ui::UIViewController> _settingsView;
};

}  // namespace

const Register<HomeViewTopCell> registered;

}  // namespace vexmo::shell
