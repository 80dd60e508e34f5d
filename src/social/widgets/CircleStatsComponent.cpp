/*
 * Writes a percentage as text at once and fills a ring to match, with or without motion.
 */
#include "social/widgets/CircleStatsComponent.h"

#include "social/widgets/StatMotion.h"

namespace vexmo::social {

void CircleStatsComponent::Show(int percentage, bool animate) {
  // A fill still in motion would otherwise overwrite the new amount.
  Tween::StopAllOf(*_fillImage);
  _percentageText->Content = fmt::format("{}%", percentage);
  // 75 gives 0.75.
  const float amount = float(percentage) * 0.01f;
  if (!animate) return _fillImage->SetFillAmount(amount);
  StatMotion::Eased(Tween::Of(*_fillImage, &Image::FillAmount, &Image::SetFillAmount, amount, StatMotion::Duration));
}

const Register<CircleStatsComponent> registered;

}  // namespace vexmo::social
