/*
 * Keeps one table of decibel levels for the whole process and turns a group's levels into a single
 * factor. SetLevel and Level reach the table by name, while VolumeOf adds the levels its group
 * lists to the master level. AudioSource multiplies its own volume by the result.
 */
#include "engine/sound/AudioMixer.h"

#include <cmath>
#include <map>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"

namespace vexmo {

namespace {

struct Levels {
  std::map<std::string, float> decibels = {{"MasterVolume", 0}, {"Effect", 0},      {"Music", 0},
                                           {"Voice", 0},        {"soundVolume", 0}, {"musicVolume", 0}};
};

const std::map<std::string, std::vector<std::string>>& Groups() {
  static const std::map<std::string, std::vector<std::string>> groups = {
      {"Effect", {"Effect", "soundVolume"}}, {"Music", {"Music", "musicVolume"}}, {"Voice", {"Voice"}}};
  return groups;
}

}  // namespace

void AudioMixer::SetLevel(const std::string& parameter, float decibels) {
  auto& levels = ProcessWide<Levels>().decibels;
  const auto level = levels.find(parameter);
  if (level == levels.end()) return Log::Error("the mixer has no level {}", parameter);
  level->second = decibels;
}

float AudioMixer::Level(const std::string& parameter) {
  const auto& levels = ProcessWide<Levels>().decibels;
  const auto level = levels.find(parameter);
  return level == levels.end() ? 0 : level->second;
}

float AudioMixer::VolumeOf(const std::string& group) {
  float decibels = Level("MasterVolume");
  float quietest = decibels;
  if (const auto found = Groups().find(group); found != Groups().end())
    for (const std::string& parameter : found->second) {
      decibels += Level(parameter);
      quietest = std::min(quietest, Level(parameter));
    }
  // Decibels add where factors multiply: master -6, Effect -14 and soundVolume 0 make -20, a
  // factor of 0.1. A single level at -80 mutes the group, even if another is above 0.
  return quietest <= -80 ? 0 : std::pow(10.f, decibels / 20);
}

}  // namespace vexmo
