#pragma once

#include "engine/objects/ComponentClass.h"
#include "engine/sound/Sound.h"

namespace vexmo {

struct Voice;

// Where a sound comes from. It keeps time by the clock, so that a game without a loudspeaker runs the same way.
class AudioSource : public Component {
 public:
  SoundRef Sound;
  std::string Group;  // of the mixer
  bool Loops = false;
  float Volume = 1;  // below 0 it counts as 0
  float Pitch = 1;   // 2 is an octave up, and twice as fast; may change while it plays

  void Play();  // from the start, or from where it was paused
  void Stop();
  void Pause();
  bool IsPlaying() const { return _isPlaying; }
  float Time() const { return _time; }  // seconds into the sound

  void Update() override;
  void OnDisable() override { Stop(); }

  static constexpr auto Fields() {
    return FieldTable(Field("sound", &AudioSource::Sound), Field("group", &AudioSource::Group),
                      Field("loops", &AudioSource::Loops), Field("volume", &AudioSource::Volume),
                      Field("pitch", &AudioSource::Pitch));
  }

 private:
  float Loudness() const;
  float Speed() const;
  void Silence();

  SoundRef _played;
  std::shared_ptr<Voice> _voice;  // none without a loudspeaker
  float _time = 0;
  bool _isPlaying = false;
  bool _isPaused = false;
};

}  // namespace vexmo
