#include "account/LocalPlayer.h"
#include "platform/Vibration.h"
#include "social/settings/SwitchSettingCell.h"

namespace vexmo::social {

namespace {

class VibrationSettingCell : public SwitchSettingCell {
  bool IsOn() const override { return account::PrivateState().Settings().vibrationsEnabled; }
  void Store(bool isOn) override {
    account::PrivateState().Settings().vibrationsEnabled = isOn;
    account::PrivateState().Save(false);
    if (isOn) platform::Vibration::Get().Vibrate();
  }
};

}  // namespace

const Register<VibrationSettingCell> registered;

}  // namespace vexmo::social
