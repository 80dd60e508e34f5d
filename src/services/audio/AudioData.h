#pragma once

#include <array>

#include "engine/core/Range.h"
#include "engine/objects/DataAsset.h"
#include "engine/sound/Sound.h"

namespace vexmo::services {

enum class MultipleClipBehaviour {
  PlayFirstOrSpecified,
  PlayRandom,
  PlayInOrderAndLoop,
  PlayInOrderAndRequiresManualReset,
};
constexpr auto Enumerators(MultipleClipBehaviour) {
  using B = MultipleClipBehaviour;
  return std::to_array<std::pair<std::string_view, B>>({{"first", B::PlayFirstOrSpecified},
                                                        {"random", B::PlayRandom},
                                                        {"inOrder", B::PlayInOrderAndLoop},
                                                        {"inOrderOnce", B::PlayInOrderAndRequiresManualReset}});
}

enum class ClipIsAlreadyPlaying { PlayAnother, DoNotPlay, Restart };
constexpr auto Enumerators(ClipIsAlreadyPlaying) {
  using P = ClipIsAlreadyPlaying;
  return std::to_array<std::pair<std::string_view, P>>(
      {{"another", P::PlayAnother}, {"doNotPlay", P::DoNotPlay}, {"restart", P::Restart}});
}

class AudioDataComponent;

// A sound of the game: its recordings and how they are played. The manager knows it by its name.
class AudioData : public DataAsset {
 public:
  int ClipCount() const { return static_cast<int>(_audioClips.size()); }
  ClipIsAlreadyPlaying ClipAlreadyPlaying() const { return _clipAlreadyPlaying; }
  bool HasCustomSettings() const { return _customSettings; }

  // The index of the recording that plays next. A wanted one counts only where nothing else is set.
  int GetClip(int wanted);
  void Reset() { _currentIndex = 0; }  // the order begins again
  bool NeedReset() const;

  // Gives the source its recording, group, loop, volume and pitch.
  void ConfigureAudioSource(AudioDataComponent& component, int specificClip);

  // Logs what is wrong with its settings.
  bool RunTest() const;

  static constexpr auto Fields() {
    using A = AudioData;
    return FieldTable(Field("clips", &A::_audioClips), Field("channel", &A::_audioChannel),
                      Field("customSettings", &A::_customSettings), Field("loop", &A::_loop),
                      Field("multipleClips", &A::_multipleClips), Field("alreadyPlaying", &A::_clipAlreadyPlaying),
                      Field("volume", &A::_volume), Field("pitch", &A::_pitch));
  }

 private:
  std::vector<SoundRef> _audioClips;
  std::string _audioChannel;     // a group of the mixer
  bool _customSettings = false;  // without it the first clip plays as it was recorded, and none of the following counts
  bool _loop = false;
  MultipleClipBehaviour _multipleClips = MultipleClipBehaviour::PlayFirstOrSpecified;
  ClipIsAlreadyPlaying _clipAlreadyPlaying = ClipIsAlreadyPlaying::PlayAnother;
  Range _volume{1, 1};
  Range _pitch{1, 1};
  int _currentIndex = 0;  // of those that play in order
};

}  // namespace vexmo::services
