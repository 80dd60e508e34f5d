#include "engine/core/Log.h"
#include "services/spare/KeyedAudioData.h"

namespace vexmo::services {

// Sounds that a view's code asks for by a key.
class ReferenceAudioData : public Component {
 public:
  // Logs when there is none.
  AudioData* FindAudioDataByName(const std::string& key) const {
    for (const auto& [each, data] : _audioDataReferences)
      if (each == key) return data;
    Log::Error("Unable to find audio data through reference key: {}", key);
    return nullptr;
  }

  static constexpr auto Fields() { return FieldTable(Field("sounds", &ReferenceAudioData::_audioDataReferences)); }

 private:
  std::vector<KeyedAudioData> _audioDataReferences;
};

const Register<ReferenceAudioData> registered;

}  // namespace vexmo::services
