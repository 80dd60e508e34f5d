/*
 * Turns stars, plays a sound with a clip, and passes the sounds of a box on to the economy code.
 */
#include "solo/widgets/Decorations.h"

#include "economy/claim/ClaimEventChestAnimationController.h"
#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "services/audio/AudioManager.h"

namespace vexmo::solo {

const RegisterComponent<SingleModeStarsAnimator> starsAnimator("SingleModeStarsAnimator");
const RegisterComponent<PlaySoundAndAnimation> playSoundAndAnimation("PlaySoundAndAnimation");
const RegisterComponent<SingleModeAnimationEvents> animationEvents("SingleModeAnimationEvents");

void SingleModeStarsAnimator::StartAnimation() {
  // Each star draws its own direction and duration, so that they don't turn in step.
  for (const auto& star : _stars) Tween::Turn(*star, Random::Chance(0.5) ? 120 : -120, Random::Between(5, 7));
}

// This also runs on destruction, when a star may already be gone, hence the check.
void SingleModeStarsAnimator::StopAnimations() {
  for (const auto& star : _stars)
    if (star) Tween::StopAllOf(*star);
}

void PlaySoundAndAnimation::Play() {
  // Sound and clip don't depend on each other: a missing manager or player skips only its own
  // half.
  if (auto* audio = services::AudioManager::Instance()) audio->PlayAudio(_sound);
  if (_player && !_clip.empty()) _player->Play(_clip);
}

void SingleModeAnimationEvents::PlaySound(const std::string& id) { economy::PlayBoxSound(id); }

}  // namespace vexmo::solo
