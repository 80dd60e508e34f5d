#include "solo/widgets/PlaySoundAndAnimation.h"

#include "services/audio/AudioManager.h"

namespace vexmo::solo {

const RegisterComponent<PlaySoundAndAnimation> playSoundAndAnimation("PlaySoundAndAnimation");

void PlaySoundAndAnimation::Play() {
  if (auto* audio = services::AudioManager::Instance()) audio->PlayAudio(_sound);
  if (_player && !_clip.empty()) _player->Play(_clip);
}

}  // namespace vexmo::solo
