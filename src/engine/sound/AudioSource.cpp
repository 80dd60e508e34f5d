/*
 * Runs a sound's playback on the game clock and keeps a device voice in step with it. Play starts
 * the voice at the kept time, Update moves that time on and passes volume, pitch and looping to
 * the voice, and Stop and Pause silence it.
 */
#include "engine/sound/AudioSource.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/objects/Register.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/SoundDevice.h"

namespace vexmo {

float AudioSource::Loudness() const { return std::max(0.f, Volume) * AudioMixer::VolumeOf(Group); }

float AudioSource::Speed() const { return std::max(0.f, Pitch); }

void AudioSource::Play() {
  // Stop sets the time back to 0, so it is skipped only when the same sound resumes from a pause.
  if (!_isPaused || Sound != _played) Stop();
  if (!IsActiveAndEnabled() || !Sound || Sound->length <= 0) return;
  _isPaused = false;
  _isPlaying = true;
  _played = Sound;
  _voice = SoundDevice::Play(*Sound, _time, Loudness(), Speed(), Loops);
}

void AudioSource::Silence() {
  if (_voice) _voice->isStopped = true;
  _voice = nullptr;
}

void AudioSource::Stop() {
  Silence();
  _isPlaying = _isPaused = false;
  _time = 0;
}

void AudioSource::Pause() {
  if (!_isPlaying) return;
  Silence();
  _isPlaying = false;
  _isPaused = true;
}

void AudioSource::Update() {
  if (!_isPlaying) return;
  _time += float(Clock::UnscaledDeltaTime()) * Speed();
  if (_time >= _played->length) {
    if (!Loops) {
      // Dropped first, so that Stop finds no voice to mark as stopped.
      _voice = nullptr;  // which plays the last moments out
      return Stop();
    }
    _time = std::fmod(_time, _played->length);
  }
  if (!_voice) return;
  _voice->volume = Loudness();
  _voice->pitch = Speed();
  _voice->loops = Loops;
}

const Register<AudioSource> registered;

}  // namespace vexmo
