#include "ui/widgets/toggles/CarouselIndicator.h"

#include "engine/motion/Tween.h"

namespace vexmo::ui {

const RegisterComponent<CarouselIndicator> registered("CarouselIndicator");

void CarouselIndicator::SetColor(const Colour& colour) {
  Tween::StopAllOf(*_indicatorDot);
  Tween::Colour(*_indicatorDot, colour, _duration).Ease(Ease::InOutCubic).Delay(_delay);
}

}  // namespace vexmo::ui
