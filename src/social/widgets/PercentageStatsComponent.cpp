/*
 * Sizes a bar's fill to a fraction of its background's width, either at once or as a tween from
 * zero width.
 */
#include "social/widgets/PercentageStatsComponent.h"

#include "social/widgets/StatMotion.h"

namespace vexmo::social {

void PercentageStatsComponent::Show(double fraction, std::optional<Colour> colour, bool animate, double delay) {
  GameObject& fill = _fillImage->Object();
  // Tweens of an earlier call would go on writing over the size and colour that are set here.
  Tween::StopAllOf(*_fillImage);
  Tween::StopAllOf(fill);
  const Vector2 full = _fillBackgroundImage->Transform().Size();
  const Vector2 target{full.x * float(fraction), full.y};
  if (!animate) {
    if (colour) _fillImage->SetColour(*colour);
    return fill.Transform.SetSize(target);
  }
  fill.Transform.SetWidth(0);
  if (colour) StatMotion::Eased(Tween::Colour(*_fillImage, *colour, StatMotion::Duration), delay);
  StatMotion::Eased(Tween::Size(fill, target, StatMotion::Duration), delay);
}

const Register<PercentageStatsComponent> registered;

}  // namespace vexmo::social
