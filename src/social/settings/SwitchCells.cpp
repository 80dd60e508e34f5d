#include "account/state/PersistedState.h"
#include "engine/data/Preferences.h"
#include "engine/screen/Screen.h"
#include "platform/ScreenReader.h"
#include "platform/Vibration.h"
#include "services/audio/GameSounds.h"
#include "social/settings/SettingCell.h"

namespace vexmo::social {

namespace {

auto& PrivateState() { return Assets::Named<account::VexmoPersistedUserState>("PrivateState"); }
auto& PublicState() { return Assets::Named<account::VexmoPersistedPublicUserState>("PublicState"); }

class SoundSettingCell : public SwitchSettingCell {
  bool IsOn() const override { return PrivateState().Settings().sfxEnabled; }
  void Store(bool isOn) override {
    PrivateState().Settings().sfxEnabled = isOn;
    PrivateState().Save(false);
    if (isOn) services::GameSounds::PlaySoundOn();
  }
};

class VibrationSettingCell : public SwitchSettingCell {
  bool IsOn() const override { return PrivateState().Settings().vibrationsEnabled; }
  void Store(bool isOn) override {
    PrivateState().Settings().vibrationsEnabled = isOn;
    PrivateState().Save(false);
    if (isOn) platform::Vibration::Get().Vibrate();
  }
};

class AccessibilityCell : public SwitchSettingCell {
  bool IsOn() const override { return platform::ScreenReader::Get().IsEnabled(); }
  void Store(bool isOn) override { platform::ScreenReader::Get().SetEnabled(isOn); }
};

class FramerateCell : public SwitchSettingCell {
  static constexpr int Saving = 30, Smooth = 60;

  bool IsOn() const override { return Screen::FrameRate() == Saving; }
  void Store(bool isOn) override {
    Screen::SetFrameRate(isOn ? Saving : Smooth);
    Preferences::SetInt("FramerateSetting", Screen::FrameRate());
  }
};

// Opponents see this one, so it goes to the server at once.
class DisableChatCell : public SwitchSettingCell {
  bool IsOn() const override { return PublicState().ChatEnabled(); }
  void Store(bool isOn) override {
    PublicState().ChatEnabled() = isOn;
    PublicState().Save(true);
  }
};

const RegisterComponent<SoundSettingCell> sound("SoundSettingCell");
const RegisterComponent<VibrationSettingCell> vibration("VibrationSettingCell");
const RegisterComponent<AccessibilityCell> accessibility("AccessibilityCell");
const RegisterComponent<FramerateCell> framerate("FramerateCell");
const RegisterComponent<DisableChatCell> chat("DisableChatCell");

}  // namespace

}  // namespace vexmo::social
