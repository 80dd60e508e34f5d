#pragma once

#include "services/audio/AudioData.h"
#include "services/audio/AudioDataComponent.h"
#include "services/audio/GameSounds.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::services {

enum class BaseAudioMixerGroups { Effect, Music, Voice };
constexpr auto Enumerators(BaseAudioMixerGroups) {
  using G = BaseAudioMixerGroups;
  return std::to_array<std::pair<std::string_view, G>>(
      {{"Effect", G::Effect}, {"Music", G::Music}, {"Voice", G::Voice}});
}

// Plays every sound of the game, as long as the player hasn't switched them off. What can't be played is logged and
// passed over.
class AudioManager : public PersistentSingleton<AudioManager>, public GameSounds {
 public:
  bool IsAudioEnabled() const;

  // Each answers the source that plays, or none. The callback comes when the sound has ended.
  AudioSource* PlayAudio(AudioEnum sound, Action<> done = {});
  AudioSource* PlayAudio(AudioData* data, Action<> done = {}) {
    return ConfigureAndPlayAudio(data, nullptr, 0, std::move(done));
  }
  AudioSource* ConfigureAndPlayAudio(AudioData* data, GameObject* onObject, int specificClip, Action<> done = {});
  void PlayAudio(AudioEnum sound, float delay);

  // The object's own sources play on until their object is named or all is stopped.
  void StopAudio(AudioEnum sound);
  void StopAudio(AudioData& data);
  void StopAudio(AudioSource& source) { source.Stop(); }
  void StopAudio(GameObject* onObject);
  void StopAllAudio();

  void FadeOutAudio(AudioEnum sound, float totalFadeTime, Action<> done = {});
  void FadeOutAudio(AudioData& data, float totalFadeTime, Action<> done = {});
  void FadeOutAudio(AudioSource& source, float totalFadeTime, Action<> done = {});
  void FadeOutAudio(GameObject& onObject, float totalFadeTime, Action<> done = {});

  // From 0 to 1.
  float GlobalVolume() const { return GetChannelVolume("MasterVolume"); }
  void SetGlobalVolume(float volume) { SetChannelVolume("MasterVolume", volume); }
  float GetChannelVolume(BaseAudioMixerGroups group) const { return GetChannelVolume(std::string(NameOf(group))); }
  float GetChannelVolume(const std::string& parameter) const;
  void SetChannelVolume(BaseAudioMixerGroups group, float volume) {
    SetChannelVolume(std::string(NameOf(group)), volume);
  }
  void SetChannelVolume(const std::string& parameter, float volume);

  AudioData* GetAudioData(AudioEnum sound) const;
  float GetPlaybackTimeOnObject(const GameObject& object) const;
  int MultipleClipsCount(const AudioData& data) const { return data.ClipCount(); }
  void MultipleClipsReset(AudioData& data) { data.Reset(); }
  bool IsAudioPlaying(const AudioData& data) const { return !GetAudioComponentsPlayingData(data).empty(); }
  std::vector<AudioDataComponent*> GetAudioComponentsPlayingData(const AudioData& data) const;

  void Awake() override;
  void OnPause(bool isPaused) override { SetGlobalVolume(isPaused ? 0 : 1); }  // as a phone silences what it hides

 private:
  // A source that is being turned down, unless it is stopped or gets another sound meanwhile.
  struct FadingSource {
    explicit FadingSource(AudioSource& source);
    bool IsStillIt() const;

    Ref<AudioSource> source;
    Ref<AudioDataComponent> component;
    int play;
    float volume;
  };

  AudioData* Find(AudioEnum sound) const;  // logs when there is none
  AudioDataComponent& GetAvailableAudioSource();
  AudioDataComponent& AddAudioSourceToPool();
  Routine PlayAudioWithDelay(AudioEnum sound, float delay);
  Routine FadeOutAudioSources(std::vector<FadingSource> sources, float totalFadeTime, Action<> done);

  std::vector<Ref<AudioDataComponent>> _pooledAudioData;  // grows with the number of sounds at a time
  std::vector<Ref<AudioDataComponent>> _audioDataOnObjects;
  std::vector<const AudioData*> _audioFadingOut;  // until they are stopped; one may stand there more than once
};

}  // namespace vexmo::services
