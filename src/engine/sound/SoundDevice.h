#pragma once

#include <atomic>
#include <memory>

#include "engine/sound/Sound.h"

namespace vexmo {

// One sound on its way to the loudspeaker. The game sets how it sounds while the device's own thread plays it.
struct Voice {
  std::atomic<float> volume = 1;
  std::atomic<float> pitch = 1;
  std::atomic<bool> loops = false;
  std::atomic<bool> isStopped = false;
};

// The computer's loudspeaker. Nothing depends on it: sources keep their own time, so without it all goes on in silence.
class SoundDevice {
 public:
  static bool Open();  // false, with a line in the log, when there is none
  static bool IsOpen();
  static void Close();

  // From a place in seconds. None while the device is closed.
  static std::shared_ptr<Voice> Play(const Sound& sound, float from, float volume, float pitch, bool loops);
};

}  // namespace vexmo
