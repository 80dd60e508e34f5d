/*
 * Plays sounds by key. Awake turns the list of sounds into a map, GetAudioData searches it, and
 * PlayAudio passes the result to the manager, which plays it from its pool.
 */
#include "services/audio/EventDrivenPlayAudio.h"

#include "engine/core/Log.h"
#include "services/audio/AudioManager.h"

namespace vexmo::services {

const RegisterComponent<EventDrivenPlayAudio> registered("EventDrivenPlayAudio");

// The map is filled only here, so before it no key is found. On a repeated key emplace changes
// nothing and answers false, which leads to the throw.
void EventDrivenPlayAudio::Awake() {
  for (const auto& [key, data] : _eventDrivenAudio)
    if (!_audioDictionary.emplace(key, data).second)
      throw std::runtime_error("there are two sounds with the key " + key);
}

void EventDrivenPlayAudio::PlayAudio(const std::string& key) {
  auto* manager = AudioManager::Instance();
  if (!manager) return Log::Error("No audio manager instance available in the scene.");
  // May pass null, which the manager takes and plays nothing.
  manager->ConfigureAndPlayAudio(GetAudioData(key), nullptr, 0);
}

AudioData* EventDrivenPlayAudio::GetAudioData(const std::string& key) const {
  const auto found = _audioDictionary.find(key);
  if (found == _audioDictionary.end())
    Log::Error("No audio data available with key: {}", key);
  else if (!found->second)
    Log::Warning("EventDrivenPlayAudio: the audio data of the key {} is missing on {}", key, Object().Name);
  else
    return found->second;
  return nullptr;
}

}  // namespace vexmo::services
