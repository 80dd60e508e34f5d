/*
 * Plays and stops the maps' music through the audio manager, and keeps the shared switch in the
 * persistent store. Without an audio manager, the calls to play, stop or fade do nothing.
 */
#include "solo/map/MapMusic.h"

#include "backend/HubModules.h"
#include "services/audio/AudioManager.h"

namespace vexmo::solo {

using services::AudioManager;

constexpr const char* MusicOffKey = "MusicOff";

bool MapMusic::CanPlay() {
  const auto* audio = AudioManager::Instance();
  return audio && audio->IsAudioEnabled();
}

bool MapMusic::IsOff() { return backend::Vantor::Instance()->Persistence().Get<bool>(MusicOffKey); }

void MapMusic::SetOff(bool isOff) { backend::Vantor::Instance()->Persistence().Put(MusicOffKey, isOff); }

void MapMusic::Play(services::AudioEnum music) {
  // Stopped even when the switch is off, and before a new start, so the same music doesn't run
  // twice.
  Stop(music);
  if (auto* audio = AudioManager::Instance(); audio && !IsOff()) audio->PlayAudio(music);
}

void MapMusic::Stop(services::AudioEnum music) {
  if (auto* audio = AudioManager::Instance()) audio->StopAudio(music);
}

void MapMusic::FadeOut(services::AudioEnum music, float seconds) {
  if (auto* audio = AudioManager::Instance()) audio->FadeOutAudio(music, seconds);
}

}  // namespace vexmo::solo
