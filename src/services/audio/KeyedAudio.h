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

// Lets clips and template buttons play a sound by a key: {"call": "PlayAudio", "with": "open"}.
class EventDrivenPlayAudio : public Component {
 public:
  void PlayAudio(const std::string& key);
  AudioData* GetAudioData(const std::string& key) const;  // logs when there is none

  void Awake() override;

  static constexpr auto Fields() { return FieldTable(Field("sounds", &EventDrivenPlayAudio::_eventDrivenAudio)); }
  static constexpr auto Methods() { return MethodTable(Method("PlayAudio", &EventDrivenPlayAudio::PlayAudio)); }

 private:
  std::vector<KeyedAudioData> _eventDrivenAudio;
  std::map<std::string, Ref<AudioData>> _audioDictionary;
};

// Sounds that a view's code asks for by a key.
class ReferenceAudioData : public Component {
 public:
  AudioData* FindAudioDataByName(const std::string& key) const;  // logs when there is none

  static constexpr auto Fields() { return FieldTable(Field("sounds", &ReferenceAudioData::_audioDataReferences)); }

 private:
  std::vector<KeyedAudioData> _audioDataReferences;
};

}  // namespace vexmo::services
