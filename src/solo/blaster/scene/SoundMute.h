/*
 * One component serves either channel, chosen by volumeVariable. Each enabling applies the stored
 * flag again, so a change made while the button was disabled shows once it returns.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "platform/ScreenReaderElement.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::solo {

// Switches the puzzle's sounds or its music.
class SoundMute : public Component, public platform::SpokenState {
 public:
  static constexpr const char *SoundVolume = "soundVolume", *MusicVolume = "musicVolume";
  static constexpr float MutedVolume = -80, UnmutedVolume = 0;  // decibels

  static void SetMixer(bool isSoundMuted, bool isMusicMuted);

  std::string State() const override;

  void Awake() override;
  void OnEnable() override { Apply(); }

  static constexpr auto Fields() {
    using S = SoundMute;
    return FieldTable(Field("volumeVariable", &S::_volumeVariable), Field("button", &S::_button),
                      Field("ground", &S::_ground), Field("icon", &S::_icon));
  }

 private:
  bool IsMuted() const;
  void Flip();
  void Apply();

  // Names the mixer variable that Apply sets and, by comparison with MusicVolume, also decides
  // which flag is read and flipped.
  std::string _volumeVariable = SoundVolume;
  Ref<ui::VXButton> _button;
  Ref<Graphic> _ground, _icon;
};

}  // namespace vexmo::solo
