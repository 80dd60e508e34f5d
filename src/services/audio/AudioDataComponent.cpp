/*
 * Plays a sound on its object's source, remembers which it was, and calls back once the source is
 * no longer playing.
 */
#include "services/audio/AudioDataComponent.h"

namespace vexmo::services {

AudioSource& AudioDataComponent::Source() {
  if (!_source) _source = Object().AddComponent<AudioSource>();
  return *_source;
}

void AudioDataComponent::PlaySource(services::AudioData& data) {
  AudioData = &data;
  ++Plays;
  Source().Play();
}

void AudioDataComponent::CallWhenDone(Action<> done) {
  _callback = std::move(done);
  StartRoutine(WaitForAudioDone());
}

Routine AudioDataComponent::WaitForAudioDone() {
  while (Source().IsPlaying()) co_await NextFrame();
  // Taken out before it is called, so that the callback can set a new one.
  std::exchange(_callback, {})();
}

const Register<AudioDataComponent> registered;

}  // namespace vexmo::services
