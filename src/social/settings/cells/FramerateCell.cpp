#include "engine/data/Preferences.h"
#include "engine/screen/Screen.h"
#include "social/settings/SwitchSettingCell.h"

namespace vexmo::social {

namespace {

class FramerateCell : public SwitchSettingCell {
  static constexpr int Saving = 30, Smooth = 60;

  bool IsOn() const override { return Screen::FrameRate() == Saving; }
  void Store(bool isOn) override {
    Screen::SetFrameRate(isOn ? Saving : Smooth);
    Preferences::SetInt("FramerateSetting", Screen::FrameRate());
  }
};

}  // namespace

const Register<FramerateCell> registered;

}  // namespace vexmo::social
