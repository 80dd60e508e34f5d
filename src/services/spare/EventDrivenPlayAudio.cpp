/*
 * Plays sounds by key for callers that can pass only a text. The sounds are set as a list, which
 * Awake turns into a dictionary; PlayAudio looks the key up there and hands the result to the
 * audio manager. Until Awake has run, no key is found.
 */
#include "engine/core/Log.h"
#include "services/audio/AudioManager.h"
#include "services/spare/KeyedAudioData.h"

namespace vexmo::services {

// Lets clips and template buttons play a sound by a key: {"call": "PlayAudio", "with": "open"}.
class EventDrivenPlayAudio : public Component {
 public:
  void PlayAudio(const std::string& key) {
    auto* manager = AudioManager::Instance();
    if (!manager) return Log::Error("No audio manager instance available in the scene.");
    manager->ConfigureAndPlayAudio(GetAudioData(key), nullptr, 0);
  }

  // Logs when there is none.
  AudioData* GetAudioData(const std::string& key) const {
    const auto found = _audioDictionary.find(key);
    // An unknown key is an error, a known key without audio only a warning; both end in the null
    // below, which PlayAudio passes on.
    if (found == _audioDictionary.end())
      Log::Error("No audio data available with key: {}", key);
    else if (!found->second)
      Log::Warning("EventDrivenPlayAudio: the audio data of the key {} is missing on {}", key, Object().Name);
    else
      return found->second;
    return nullptr;
  }

  void Awake() override {
    // A key that comes twice throws here, so neither sound silently hides the other.
    for (const auto& [key, data] : _eventDrivenAudio)
      if (!_audioDictionary.emplace(key, data).second)
        throw std::runtime_error("there are two sounds with the key " + key);
  }

  static constexpr auto Fields() { return FieldTable(Field("sounds", &EventDrivenPlayAudio::_eventDrivenAudio)); }
  static constexpr auto Methods() { return MethodTable(Method("PlayAudio", &EventDrivenPlayAudio::PlayAudio)); }

 private:
  std::vector<KeyedAudioData> _eventDrivenAudio;
  std::map<std::string, Ref<AudioData>> _audioDictionary;
};

const Register<EventDrivenPlayAudio> registered;

}  // namespace vexmo::services
