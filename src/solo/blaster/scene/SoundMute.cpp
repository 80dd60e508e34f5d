/*
 * Keeps the mixer and a button's look in step with the mute flags in BlockPuzzleBridge. A click
 * runs Flip, which writes the opposite flag and then lets Apply read it back, so no copy of the
 * state is held here.
 */
#include "solo/blaster/scene/SoundMute.h"

#include "engine/sound/AudioMixer.h"
#include "services/texts/Localisation.h"
#include "solo/blaster/BlockPuzzleBridge.h"

namespace vexmo::solo {

void SoundMute::SetMixer(bool isSoundMuted, bool isMusicMuted) {
  AudioMixer::SetLevel(SoundVolume, isSoundMuted ? MutedVolume : UnmutedVolume);
  AudioMixer::SetLevel(MusicVolume, isMusicMuted ? MutedVolume : UnmutedVolume);
}

void SoundMute::Awake() { _button->OnClick.Add({this, &SoundMute::Flip}); }

bool SoundMute::IsMuted() const {
  // Any variable name but MusicVolume counts as sound, here and in Flip alike.
  return _volumeVariable == MusicVolume ? BlockPuzzleBridge::MusicMuted() : BlockPuzzleBridge::SoundMuted();
}

std::string SoundMute::State() const { return services::Localisation::Text(IsMuted() ? "switch_off" : "switch_on"); }

void SoundMute::Flip() {
  (_volumeVariable == MusicVolume ? BlockPuzzleBridge::MuteMusic : BlockPuzzleBridge::MuteSound)(!IsMuted());
  Apply();
}

void SoundMute::Apply() {
  AudioMixer::SetLevel(_volumeVariable, IsMuted() ? MutedVolume : UnmutedVolume);
  _ground->SetAlpha(IsMuted() ? 0.3f : 1);
  _icon->SetAlpha(IsMuted() ? 40 / 255.f : 1);
}

const Register<SoundMute> registered;

}  // namespace vexmo::solo
