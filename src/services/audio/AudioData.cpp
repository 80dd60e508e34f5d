/*
 * Chooses which recording of a sound plays next and sets up a source with it. ConfigureAudioSource
 * asks GetClip, which moves _currentIndex on for the two ordered behaviours, so each call of it
 * uses up a turn.
 */
#include "services/audio/AudioData.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "services/audio/AudioDataComponent.h"

namespace vexmo::services {

int AudioData::GetClip(int wanted) {
  const int last = ClipCount() - 1;
  switch (_multipleClips) {
    case MultipleClipBehaviour::PlayFirstOrSpecified:
      // With three clips a wanted 5 gives 2 and a wanted -1 gives 0.
      return std::max(0, std::min(wanted, last));
    case MultipleClipBehaviour::PlayRandom:
      return Random::Whole(ClipCount());
    case MultipleClipBehaviour::PlayInOrderAndLoop:
      // Answers the index as it was and stores the next one: with three clips 0, 1, 2, 0.
      return std::exchange(_currentIndex, _currentIndex < last ? _currentIndex + 1 : 0);
    case MultipleClipBehaviour::PlayInOrderAndRequiresManualReset:
      // Stays at the last clip until Reset: with three clips 0, 1, 2, 2.
      return std::exchange(_currentIndex, std::min(_currentIndex + 1, last));
  }
  return 0;
}

bool AudioData::NeedReset() const {
  return _multipleClips == MultipleClipBehaviour::PlayInOrderAndLoop ||
         _multipleClips == MultipleClipBehaviour::PlayInOrderAndRequiresManualReset;
}

void AudioData::ConfigureAudioSource(AudioDataComponent& component, int specificClip) {
  AudioSource& source = component.Source();
  // An empty list makes at() throw, so ClipCount has to be checked before.
  source.Sound = _audioClips.at(static_cast<size_t>(_customSettings ? GetClip(specificClip) : 0));
  source.Group = _audioChannel;
  source.Loops = _customSettings && _loop;
  source.Volume = _customSettings ? _volume.Pick() : 1;
  source.Pitch = _customSettings ? _pitch.Pick() : 1;
}

bool AudioData::RunTest() const {
  const auto isMissing = [](const SoundRef& clip) { return !clip || clip->length <= 0; };
  // The checks exclude each other, so of several problems only the first is logged.
  if (_audioChannel.empty())
    Log::Error("Audio channel reference is empty in {}.", Name());
  else if (_audioClips.empty())
    Log::Error("Audio clips in {} is empty.", Name());
  else if (std::any_of(_audioClips.begin(), _audioClips.end(), isMissing))
    Log::Error("There are empty audio clip references in {}.", Name());
  else
    return true;
  return false;
}

const Register<AudioData> registered;

}  // namespace vexmo::services
