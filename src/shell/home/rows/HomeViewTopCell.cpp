/*
 * A row with the settings button that fades out as its page slides sideways. `Start` looks up the
 * page among the row's parents, and `LateUpdate` turns the page's offset into the group's alpha.
 */
#include "engine/canvas/CanvasGroup.h"
#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

namespace {

class HomeViewTopCell : public ui::CellView<HomeViewTopCellData> {
 public:
  // The settings view is an optional field. Without it the button is hidden, so there is nothing
  // to press that would open an empty view.
  void Init() override { _settingsButton->Object().SetActive(bool(_settingsView)); }
  void Awake() override { _settingsButton->OnClick.Add({this, &HomeViewTopCell::SettingsPressed}); }
  void Start() override { _page = Object().GetComponentInParents<ui::UIViewController>(); }

  // The header's counters stay while the pages slide, and the button would pass over them.
  void LateUpdate() override {
    constexpr float fadeDistance = 80;
    // The same to the left and to the right: 20 units off give 0.75, 80 give 0, and `max` keeps it
    // there beyond that.
    if (_page) _group->Alpha = std::max(0.f, 1 - std::abs(_page->Transform().AnchoredPosition.x) / fadeDistance);
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("group", &HomeViewTopCell::_group),
                                  Field("settingsButton", &HomeViewTopCell::_settingsButton),
                                  Optional("settingsView", &HomeViewTopCell::_settingsView));
  }

 private:
  void SettingsPressed() { ui::UISystem::Instance()->ShowFullScreen(_settingsView); }

  Ref<CanvasGroup> _group;
  Ref<ui::UIViewController> _page;
  Ref<ui::VXButton> _settingsButton;
  Ref<ui::UIViewController> _settingsView;
};

}  // namespace

const Register<HomeViewTopCell> registered;

}  // namespace vexmo::shell
