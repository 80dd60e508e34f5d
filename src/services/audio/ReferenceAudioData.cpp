/*
 * Finds the data of a sound by its key, going through the list in order.
 */
#include "services/audio/ReferenceAudioData.h"

#include "engine/core/Log.h"

namespace vexmo::services {

const RegisterComponent<ReferenceAudioData> registered("ReferenceAudioData");

AudioData* ReferenceAudioData::FindAudioDataByName(const std::string& key) const {
  // If a key is there twice, the first entry counts.
  for (const auto& [each, data] : _audioDataReferences)
    if (each == key) return data;
  Log::Error("Unable to find audio data through reference key: {}", key);
  return nullptr;
}

}  // namespace vexmo::services
