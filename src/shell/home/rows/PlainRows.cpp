/*
 * Four list rows that need little from their data, registered together. Two have a button that is
 * hooked up once in `Awake`: one opens the settings view, the other calls `GoToTop` on the row's
 * data. The top row alone does something in `Init`.
 */
#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

namespace {

class HomeViewTopCell : public ui::CellView<HomeViewTopCellData> {
 public:
  // The settings view is optional, and a button with nothing to open is hidden.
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

// The player's face and name keep themselves up to date.
class HomeViewAvatarCell : public ui::CellView<HomeViewAvatarCellData> {
 public:
  void Init() override {}
};

class HomeViewNoGamesCell : public ui::CellView<HomeViewNoGamesCellData> {
 public:
  void Init() override {}
};

class HomeViewBottomCell : public ui::CellView<HomeViewBottomCellData> {
 public:
  void Init() override {}
  void Awake() override {
    // `_data` is looked up at the click, so the handler needn't be renewed when the cell gets
    // other data.
    _upButton->OnClick.Add({this, [this] { _data->GoToTop(); }});
  }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("upButton", &HomeViewBottomCell::_upButton)); }

 private:
  Ref<ui::VXButton> _upButton;
};

// The names are plain text: renaming a class doesn't change them.
const RegisterComponent<HomeViewTopCell> top("HomeViewTopCell");
const RegisterComponent<HomeViewAvatarCell> avatar("HomeViewAvatarCell");
const RegisterComponent<HomeViewNoGamesCell> noGames("HomeViewNoGamesCell");
const RegisterComponent<HomeViewBottomCell> bottom("HomeViewBottomCell");

}  // namespace

}  // namespace vexmo::shell
