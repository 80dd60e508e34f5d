/*
 * Pairs a key with a sound; the audio is optional, so users must check it for null.
 */
#pragma once

#include "services/audio/AudioData.h"

namespace vexmo::services {

struct KeyedAudioData {
  std::string Key;
  Ref<AudioData> Data;

  static constexpr auto Fields() {
    return FieldTable(Field("key", &KeyedAudioData::Key), Optional("audio", &KeyedAudioData::Data));
  }
};

}  // namespace vexmo::services
