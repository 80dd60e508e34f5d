#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/motion/ClipPlayer.h"

namespace vexmo::ui {

// Plays a clip now and then: once in `chance` times, asked every so many seconds.
class RandomAnimation : public Component {
 public:
  void Update() override {
    if (_time > _updateFrequencyInSec) {
      _time = 0;
      if (_animation && !_animation->IsPlaying() && _chance > 1 && Random::Whole(_chance) == 1) _animation->Play();
    }
    _time += float(Clock::DeltaTime());
  }

  static constexpr auto Fields() {
    using R = RandomAnimation;
    return FieldTable(Optional("animation", &R::_animation), Field("chance", &R::_chance),
                      Field("every", &R::_updateFrequencyInSec));
  }

 private:
  Ref<ClipPlayer> _animation;
  int _chance = 0;
  float _updateFrequencyInSec = 1;
  float _time = 0;
};

const Register<RandomAnimation> registered;

}  // namespace vexmo::ui
