#include "engine/motion/ClipPlayer.h"
#include "services/audio/AudioEnum.h"
#include "services/audio/AudioManager.h"

namespace vexmo::solo {

// A sound with its movement, for a clip or a button to start.
class PlaySoundAndAnimation : public Component {
 public:
  void Play() {
    if (auto* audio = services::AudioManager::Instance()) audio->PlayAudio(_sound);
    if (_player && !_clip.empty()) _player->Play(_clip);
  }

  static constexpr auto Fields() {
    using P = PlaySoundAndAnimation;
    return FieldTable(Optional("player", &P::_player), Field("clip", &P::_clip), Field("sound", &P::_sound));
  }
  static constexpr auto Methods() { return MethodTable(Method("Play", &PlaySoundAndAnimation::Play)); }

 private:
  Ref<ClipPlayer> _player;
  std::string _clip;  // one of the player's
  services::AudioEnum _sound{};
};

const Register<PlaySoundAndAnimation> registered;

}  // namespace vexmo::solo
