/*
 * Declares a themed part that takes a vertical gradient from the theme and can give way to the
 * theme's own picture.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "ui/widgets/looks/GradientImage.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::ui {

class ThemableGradientY : public ThemableComponent {
 public:
  void ApplyTheme(const ThemeData& theme) override;
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using G = ThemableGradientY;
    return FieldTable(Field("background", &G::_isBackground), Field("invert", &G::_invertGradient),
                      Field("showWithBackgroundSprite", &G::_showWithBackgroundSprite),
                      Field("gradient", &G::_gradient), Field("image", &G::_image));
  }

 private:
  // Chooses between BackgroundGradient and InnerContainerGradient.
  bool _isBackground = false;  // else it is the panel within
  // Puts the pair's second colour at the top, where the gradient paints its first.
  bool _invertGradient = false;
  bool _showWithBackgroundSprite = false;  // else the theme's picture takes its place
  Ref<GradientImageY> _gradient;
  Ref<Image> _image;
};

}  // namespace vexmo::ui
