#pragma once

#include "services/audio/KeyedAudioData.h"

namespace vexmo::services {

// Sounds that a view's code asks for by a key.
class ReferenceAudioData : public Component {
 public:
  AudioData* FindAudioDataByName(const std::string& key) const;  // logs when there is none

  static constexpr auto Fields() { return FieldTable(Field("sounds", &ReferenceAudioData::_audioDataReferences)); }

 private:
  std::vector<KeyedAudioData> _audioDataReferences;
};

}  // namespace vexmo::services
