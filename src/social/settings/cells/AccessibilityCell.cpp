#include "platform/ScreenReader.h"
#include "social/settings/SwitchSettingCell.h"

namespace vexmo::social {

namespace {

class AccessibilityCell : public SwitchSettingCell {
  bool IsOn() const override { return platform::ScreenReader::Get().IsEnabled(); }
  void Store(bool isOn) override { platform::ScreenReader::Get().SetEnabled(isOn); }
};

}  // namespace

const Register<AccessibilityCell> registered;

}  // namespace vexmo::social
