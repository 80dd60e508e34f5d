#include "account/LocalPlayer.h"
#include "services/audio/GameSounds.h"
#include "social/settings/SwitchSettingCell.h"

namespace vexmo::social {

namespace {

class SoundSettingCell : public SwitchSettingCell {
  bool IsOn() const override { return account::PrivateState().Settings().sfxEnabled; }
  void Store(bool isOn) override {
    account::PrivateState().Settings().sfxEnabled = isOn;
    account::PrivateState().Save(false);
    if (isOn) services::GameSounds::PlaySoundOn();
  }
};

}  // namespace

const Register<SoundSettingCell> registered;

}  // namespace vexmo::social
