#pragma once

#include "engine/motion/ClipPlayer.h"

namespace vexmo::ui {

// Plays a clip now and then: once in `chance` times, asked every so many seconds.
class RandomAnimation : public Component {
 public:
  void Update() override;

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

}  // namespace vexmo::ui
