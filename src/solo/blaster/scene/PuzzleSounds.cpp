/*
 * Looks up a sound by name, plays it and sets its pitch on the source that comes back; without an
 * audio manager or a source it does nothing more.
 */
#include "solo/blaster/scene/PuzzleSounds.h"

#include "services/audio/AudioManager.h"

namespace vexmo::solo {

void PlayPuzzleSound(const std::string& name, float pitch) {
  auto* audio = services::AudioManager::Instance();
  if (AudioSource* source = audio ? audio->PlayAudio(&Assets::Named<services::AudioData>(name)) : nullptr)
    source->Pitch = pitch;
}

}  // namespace vexmo::solo
