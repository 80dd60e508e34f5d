#pragma once

#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::social {

// A theme in small, as a reward: the template "ThemeRewardIcon".
class ThemeRewardIcon : public Component {
 public:
  void ApplyGradient(const Colour& color1, const Colour& color2);

  static constexpr auto Fields() {
    return FieldTable(Field("background", &ThemeRewardIcon::_background), Field("circle", &ThemeRewardIcon::_circle));
  }

 private:
  Ref<ui::GradientImageY> _background, _circle;
};

}  // namespace vexmo::social
