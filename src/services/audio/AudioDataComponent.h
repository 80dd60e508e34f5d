#pragma once

#include "engine/sound/AudioSource.h"

namespace vexmo::services {

class AudioData;

// What a source played last, and who wants to know when it has ended.
class AudioDataComponent : public Component {
 public:
  services::AudioData* AudioData = nullptr;
  int Plays = 0;  // a later one is another sound

  AudioSource& Source();  // made when it is first needed
  void PlaySource(services::AudioData& data);
  void CallWhenDone(Action<> done);

  void Start() override { Source(); }

 private:
  Routine WaitForAudioDone();

  Ref<AudioSource> _source;
  Action<> _callback;
};

}  // namespace vexmo::services
