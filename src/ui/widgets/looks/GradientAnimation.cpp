/*
 * Blends both colours of a gradient from what they are now to a new pair.
 */
#include "ui/widgets/looks/GradientAnimation.h"

#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::ui {

void GradientAnimation::AnimateTo(const Colour& first, const Colour& second, float duration) {
  // Stopped before the colours are read, so that the new blend starts from what is shown and the
  // old one no longer writes over it.
  _tween.Stop();
  auto* gradient = GetComponent<GradientImage>();
  if (!gradient) return;
  const Colour from1 = gradient->Color1(), from2 = gradient->Color2();
  _tween = Tween::Value(gradient, 0, 1, duration, [=](float value) {
    const float share = std::clamp(value, 0.f, 1.f);
    gradient->SetGradientColors(Mix(from1, first, share), Mix(from2, second, share));
  });
  _tween.Ease(Ease::InOutCubic);
}

const Register<GradientAnimation> registered;

}  // namespace vexmo::ui
