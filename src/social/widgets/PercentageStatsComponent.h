#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::social {

// A bar that is filled from the left: the template "PercentageBar".
class PercentageStatsComponent : public Component {
 public:
  void Show(double fraction, std::optional<Colour> colour, bool animate, double delay = 0);

  static constexpr auto Fields() {
    return FieldTable(Field("fill", &PercentageStatsComponent::_fillImage),
                      Field("background", &PercentageStatsComponent::_fillBackgroundImage));
  }

 private:
  Ref<Image> _fillImage, _fillBackgroundImage;
};

}  // namespace vexmo::social
