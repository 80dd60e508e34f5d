#pragma once

#include "engine/motion/Tween.h"

namespace vexmo::ui {

// Blends the gradient beside it to other colours.
class GradientAnimation : public Component {
 public:
  void AnimateTo(const Colour& first, const Colour& second, float duration);

  void OnDestroy() override { _tween.Stop(); }

 private:
  Tween _tween;
};

}  // namespace vexmo::ui
