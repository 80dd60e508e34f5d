#pragma once

#include "services/audio/KeyedAudioData.h"

namespace vexmo::services {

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

}  // namespace vexmo::services
