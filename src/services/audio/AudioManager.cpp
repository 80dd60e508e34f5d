/*
 * Plays sounds on a pool of sources that grows on demand, or on an object the caller names, and
 * stops or fades them. A request by AudioEnum is turned into its AudioData by name and then goes
 * through ConfigureAndPlayAudio, which finds a component, applies the rule for sounds already
 * playing, sets up the source and starts it. What is playing is read from the pool alone. Fades
 * run as routines and compare play counts, so that they let go of a source that has got another
 * sound.
 */
#include "services/audio/AudioManager.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/sound/AudioMixer.h"
#include "services/seams/GameSettings.h"

namespace vexmo::services {

namespace {

constexpr int DefaultPoolSize = 15;
constexpr float Silence = -80;  // decibels

}  // namespace

void GameSounds::Play(AudioEnum sound) {
  if (auto* manager = AudioManager::Instance()) manager->PlayAudio(sound);
}
void GameSounds::Play(AudioEnum sound, float delay) {
  if (auto* manager = AudioManager::Instance()) manager->PlayAudio(sound, delay);
}
void GameSounds::Stop(AudioEnum sound) {
  if (auto* manager = AudioManager::Instance()) manager->StopAudio(sound);
}

void AudioManager::Awake() {
  if (IsCopy())
    Log::Warning(
        "A scene containing a ref to AudioManager was reloaded and another instance was created and had to be "
        "destroyed");
  PersistentSingleton::Awake();
  // An instance that isn't registered neither fills a pool nor touches the volume.
  if (!IsRegistered()) return;
  for (int i = 0; i < DefaultPoolSize; ++i) AddAudioSourceToPool();
  SetGlobalVolume(1);
}

bool AudioManager::IsAudioEnabled() const {
  const auto* settings = Seam<GameSettings>::Get();
  // Without settings, sound counts as enabled.
  return !settings || settings->IsSfxEnabled();
}

AudioData* AudioManager::GetAudioData(AudioEnum sound) const {
  const std::string name(NameOf(sound));
  // None has no data, whatever assets there are. Exists is asked before Named, so an unknown name
  // gives null.
  return sound != AudioEnum::None && Assets::Exists(name) ? &Assets::Named<AudioData>(name) : nullptr;
}

AudioData* AudioManager::Find(AudioEnum sound) const {
  AudioData* data = GetAudioData(sound);
  if (!data) Log::Error("Could not find audio: {}", NameOf(sound));
  return data;
}

AudioSource* AudioManager::PlayAudio(AudioEnum sound, Action<> done) {
  // Asked before the lookup, so that nothing is logged as missing while sound is off.
  if (!IsAudioEnabled()) return nullptr;
  AudioData* data = Find(sound);
  return data ? PlayAudio(data, std::move(done)) : nullptr;
}

void AudioManager::PlayAudio(AudioEnum sound, float delay) { StartRoutine(PlayAudioWithDelay(sound, delay)); }

Routine AudioManager::PlayAudioWithDelay(AudioEnum sound, float delay) {
  // Asked here and again by PlayAudio after the wait, so a sound switched off meanwhile isn't
  // played.
  if (!IsAudioEnabled()) co_return;
  co_await Seconds{delay};
  PlayAudio(sound);
}

// When it returns null, nothing was started and done is never called. A caller that waits for done
// has to look at the result.
AudioSource* AudioManager::ConfigureAndPlayAudio(AudioData* data, GameObject* onObject, int specificClip,
                                                 Action<> done) {
  if (!IsAudioEnabled()) return nullptr;
  if (!data) {
    Log::Error("Failed to play audio: AudioData is null");
    return nullptr;
  }
  if (data->ClipCount() == 0) {
    Log::Warning("No audio clip available in {}. Pretending to play audio instead: *smatter *crash", data->Name());
    return nullptr;
  }

  AudioDataComponent* component = onObject ? onObject->GetComponent<AudioDataComponent>() : &GetAvailableAudioSource();
  if (!component) component = &onObject->AddComponent<AudioDataComponent>();
  if (onObject) _audioDataOnObjects.push_back(component);

  // Only pooled components count here, so a sound playing on an object doesn't hold back another.
  // Data listed as fading out is stopped and started afresh whatever the rule says, even
  // DoNotPlay.
  if (IsAudioPlaying(*data)) {
    const bool isFading = std::count(_audioFadingOut.begin(), _audioFadingOut.end(), data) > 0;
    const auto rule = data->HasCustomSettings() ? data->ClipAlreadyPlaying() : ClipIsAlreadyPlaying::PlayAnother;
    if (rule == ClipIsAlreadyPlaying::DoNotPlay && !isFading) return nullptr;
    if (rule == ClipIsAlreadyPlaying::Restart || isFading) StopAudio(*data);
  }

  data->ConfigureAudioSource(*component, specificClip);
  component->PlaySource(*data);
  // Only after PlaySource, as the waiting routine would take a source that hasn't started for one
  // that has ended.
  if (done) component->CallWhenDone(std::move(done));
  return &component->Source();
}

void AudioManager::StopAudio(AudioEnum sound) {
  if (AudioData* data = Find(sound)) StopAudio(*data);
}

void AudioManager::StopAudio(AudioData& data) {
  for (AudioDataComponent* component : GetAudioComponentsPlayingData(data)) component->Source().Stop();
  // Removes every entry of this data, so that its next play isn't taken for a fading one.
  std::erase(_audioFadingOut, &data);
}

void AudioManager::StopAudio(GameObject* onObject) {
  auto* component = onObject ? onObject->GetComponent<AudioDataComponent>() : nullptr;
  if (!onObject) return Log::Warning("No onObject provided for StopAudio()");
  if (!component) return Log::Warning("There are no audio data component on object {}", onObject->Name);
  component->Source().Stop();
  // The source goes before the component, which has to be there to be asked for it.
  component->Source().DestroyAtOnce();
  component->DestroyAtOnce();
}

void AudioManager::StopAllAudio() {
  for (const auto* list : {&_pooledAudioData, &_audioDataOnObjects})
    for (const auto& component : *list)
      if (component) component->Source().Stop();
  // Pooled components are kept for later sounds, those on objects are only forgotten.
  _audioDataOnObjects.clear();
}

void AudioManager::FadeOutAudio(AudioEnum sound, float totalFadeTime, Action<> done) {
  if (AudioData* data = Find(sound)) FadeOutAudio(*data, totalFadeTime, std::move(done));
}

void AudioManager::FadeOutAudio(AudioData& data, float totalFadeTime, Action<> done) {
  std::vector<FadingSource> sources;
  // Takes the sources that play now; one that starts later isn't part of this fade.
  for (AudioDataComponent* component : GetAudioComponentsPlayingData(data)) sources.emplace_back(component->Source());
  StartRoutine(FadeOutAudioSources(std::move(sources), totalFadeTime, std::move(done)));
  _audioFadingOut.push_back(&data);
}

void AudioManager::FadeOutAudio(AudioSource& source, float totalFadeTime, Action<> done) {
  std::vector<FadingSource> sources;
  sources.emplace_back(source);
  StartRoutine(FadeOutAudioSources(std::move(sources), totalFadeTime, std::move(done)));
}

void AudioManager::FadeOutAudio(GameObject& onObject, float totalFadeTime, Action<> done) {
  auto* source = onObject.GetComponent<AudioSource>();
  if (!source) return Log::Warning("No audio source available on object.");
  FadeOutAudio(*source, totalFadeTime, std::move(done));
}

// Notes the volume the fade starts from and the play count of this moment. Without a component the
// count is 0 and isn't compared.
AudioManager::FadingSource::FadingSource(AudioSource& source)
    : source(source), component(source.GetComponent<AudioDataComponent>()), volume(source.Volume) {
  play = component ? component->Plays : 0;
}

bool AudioManager::FadingSource::IsStillIt() const {
  // A pooled source may already play something else, which IsPlaying alone can't tell. PlaySource
  // raises the count, so a different one means another sound.
  return source && source->IsPlaying() && (!component || component->Plays == play);
}

Routine AudioManager::FadeOutAudioSources(std::vector<FadingSource> sources, float totalFadeTime, Action<> done) {
  // With a time of 0 the loop is skipped, so nothing is divided by it and the sources stop at
  // once.
  for (float time = 0; time < totalFadeTime;) {
    time += static_cast<float>(Clock::DeltaTime());
    // Dropped before volumes are set, so that a new sound on the same source keeps its own. For
    // the rest, 0.5 of 2 seconds turns a volume of 0.8 into 0.8 * 0.75 = 0.6.
    std::erase_if(sources, [](const auto& each) { return !each.IsStillIt(); });
    for (const FadingSource& each : sources) each.source->Volume = each.volume * (1 - time / totalFadeTime);
    co_await NextFrame();
  }
  for (const FadingSource& each : sources)
    if (each.IsStillIt()) each.source->Stop();
  // Called even if no source was left to stop.
  done();
}

float AudioManager::GetChannelVolume(const std::string& parameter) const {
  // Linear in decibels: -80 gives 0, -20 gives 60 / 80 = 0.75, and 0 or more gives 1.
  return std::clamp((AudioMixer::Level(parameter) - Silence) / -Silence, 0.f, 1.f);
}

void AudioManager::SetChannelVolume(const std::string& parameter, float volume) {
  // The reverse of GetChannelVolume: 0.5 gives 40 - 80 = -40 decibels.
  AudioMixer::SetLevel(parameter, std::clamp(volume, 0.f, 1.f) * -Silence + Silence);
}

float AudioManager::GetPlaybackTimeOnObject(const GameObject& object) const {
  if (const auto* source = object.GetComponent<AudioSource>()) return source->Time();
  Log::Warning("No audio source available on object.");
  return 0;
}

// A component keeps its data after the sound has ended, so its source must be playing as well.
std::vector<AudioDataComponent*> AudioManager::GetAudioComponentsPlayingData(const AudioData& data) const {
  std::vector<AudioDataComponent*> playing;
  for (const auto& component : _pooledAudioData)
    if (component && component->AudioData == &data && component->Source().IsPlaying()) playing.push_back(component);
  return playing;
}

// Nothing is reserved: until its source plays, the same component can be handed out again.
AudioDataComponent& AudioManager::GetAvailableAudioSource() {
  for (const auto& component : _pooledAudioData)
    if (component && !component->Source().IsPlaying()) return *component;
  return AddAudioSourceToPool();
}

AudioDataComponent& AudioManager::AddAudioSourceToPool() {
  auto& component = GameObject::Make("pooledAudioSource", &Object()).AddComponent<AudioDataComponent>();
  _pooledAudioData.push_back(component);
  return component;
}

const Register<AudioManager> registered;

}  // namespace vexmo::services
