#pragma once

#include <string>

namespace vexmo {

// How loud the groups of sounds are. Each level is in decibels: 0 as recorded, -80 silent.
//   group "Effect": the levels MasterVolume, Effect and soundVolume
//   group "Music":  MasterVolume, Music and musicVolume
//   group "Voice":  MasterVolume and Voice
class AudioMixer {
 public:
  static void SetLevel(const std::string& parameter, float decibels);
  static float Level(const std::string& parameter);

  // What the volume of a source in this group is multiplied by. One without a group has the master volume alone.
  static float VolumeOf(const std::string& group);
};

}  // namespace vexmo
