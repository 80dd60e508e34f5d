/*
 * Blends a dot to another colour.
 */
#include "ui/widgets/toggles/CarouselIndicator.h"

#include "engine/motion/Tween.h"

namespace vexmo::ui {

void CarouselIndicator::SetColor(const Colour& colour) {
  // An earlier blend, running or still in its delay, would otherwise paint over this one.
  Tween::StopAllOf(*_indicatorDot);
  Tween::Colour(*_indicatorDot, colour, _duration).Ease(Ease::InOutCubic).Delay(_delay);
}

const Register<CarouselIndicator> registered;

}  // namespace vexmo::ui
