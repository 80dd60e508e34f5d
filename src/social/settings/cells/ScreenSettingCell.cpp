#include "social/settings/SettingCell.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

namespace {

using ui::UISystem;

// Leads to another screen.
class ScreenSettingCell : public SettingCell {
 public:
  static constexpr auto Fields() { return ExtendFields<SettingCell>(Field("screen", &ScreenSettingCell::_screen)); }

 private:
  void OnClick() override { UISystem::Instance()->ShowFullScreen(_screen); }

  Ref<ui::UIViewController> _screen;
};

}  // namespace

const Register<ScreenSettingCell> registered;

}  // namespace vexmo::social
