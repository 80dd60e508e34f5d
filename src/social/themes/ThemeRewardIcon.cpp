/*
 * Colours a reward's background and circle with the same two colours in opposite order.
 */
#include "social/themes/ThemeRewardIcon.h"

namespace vexmo::social {

void ThemeRewardIcon::ApplyGradient(const Colour& color1, const Colour& color2) {
  _background->SetGradientColors(color1, color2);
  _circle->SetGradientColors(color2, color1);
}

const Register<ThemeRewardIcon> registered;

}  // namespace vexmo::social
