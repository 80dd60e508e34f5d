#pragma once

#include "services/audio/AudioEnum.h"

namespace vexmo::solo {

// The music of the maps, and the switch that all of them share.
class MapMusic {
 public:
  static bool CanPlay();  // not while all sound is off
  static bool IsOff();
  static void SetOff(bool isOff);

  static void Play(services::AudioEnum music);  // unless it is switched off
  static void Stop(services::AudioEnum music);
  static void FadeOut(services::AudioEnum music, float seconds);
};

}  // namespace vexmo::solo
