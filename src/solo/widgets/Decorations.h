/*
 * Declares three components that work apart from each other and hold nothing but their bound
 * fields. Their Methods tables offer the calls by name to whatever starts an effect. The turning,
 * the sounds and the clips themselves are left to the engine and the services.
 */
#pragma once

#include "engine/motion/ClipPlayer.h"
#include "services/audio/AudioEnum.h"

// Small effects that clips and buttons start.
namespace vexmo::solo {

class SingleModeStarsAnimator : public Component {
 public:
  void StartAnimation();
  void StopAnimations();
  // Ends the turns that StartAnimation began, so that they don't outlast the component.
  void OnDestroy() override { StopAnimations(); }

  static constexpr auto Fields() { return FieldTable(Field("stars", &SingleModeStarsAnimator::_stars)); }
  static constexpr auto Methods() {
    return MethodTable(Method("StartAnimation", &SingleModeStarsAnimator::StartAnimation),
                       Method("StopAnimations", &SingleModeStarsAnimator::StopAnimations));
  }

 private:
  std::vector<Ref<GameObject>> _stars;
};

class PlaySoundAndAnimation : public Component {
 public:
  void Play();

  static constexpr auto Fields() {
    using P = PlaySoundAndAnimation;
    // The player is optional, so a sound can stand alone; Play also skips the clip when its name
    // is empty.
    return FieldTable(Optional("player", &P::_player), Field("clip", &P::_clip), Field("sound", &P::_sound));
  }
  static constexpr auto Methods() { return MethodTable(Method("Play", &PlaySoundAndAnimation::Play)); }

 private:
  Ref<ClipPlayer> _player;
  std::string _clip;  // one of the player's
  services::AudioEnum _sound{};
};

class SingleModeAnimationEvents : public Component {
 public:
  void PlaySound(const std::string& id);

  static constexpr auto Methods() { return MethodTable(Method("PlaySound", &SingleModeAnimationEvents::PlaySound)); }
};

}  // namespace vexmo::solo
