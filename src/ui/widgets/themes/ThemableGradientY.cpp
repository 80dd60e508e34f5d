/*
 * Paints a part of a view with one of the theme's two gradients, as the background or as the panel
 * within. Where the theme brings a picture, the background's image can step aside for it.
 * CompleteTemplate has to find the image and the gradient before ApplyTheme, which uses both
 * untested.
 */
#include "engine/canvas/Image.h"
#include "ui/widgets/looks/GradientImage.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::ui {

class ThemableGradientY : public ThemableComponent {
 public:
  void ApplyTheme(const ThemeData& theme) override {
    // Only a background can be covered; a panel within keeps its gradient under a theme with a
    // picture.
    const bool isCovered = _isBackground && theme.Sprite();
    _image->SetEnabled(_showWithBackgroundSprite || !isCovered);
    // A hidden image keeps its old colours; the next theme that shows it sets them anew.
    if (!_image->IsEnabled()) return;
    const auto& [first, second] =
        _isBackground ? theme.Colors().BackgroundGradient : theme.Colors().InnerContainerGradient;
    _invertGradient ? _gradient->SetGradientColors(second, first) : _gradient->SetGradientColors(first, second);
  }

  void CompleteTemplate() override {
    if (!_gradient) _gradient = GetComponent<GradientImageY>();
    if (!_image) _image = GetComponent<Image>();
  }

  static constexpr auto Fields() {
    using G = ThemableGradientY;
    return FieldTable(Field("background", &G::_isBackground), Field("invert", &G::_invertGradient),
                      Field("showWithBackgroundSprite", &G::_showWithBackgroundSprite),
                      Field("gradient", &G::_gradient), Field("image", &G::_image));
  }

 private:
  bool _isBackground = false;  // else it is the panel within
  bool _invertGradient = false;
  bool _showWithBackgroundSprite = false;  // else the theme's picture takes its place
  Ref<GradientImageY> _gradient;
  Ref<Image> _image;
};

const Register<ThemableGradientY> registered;

}  // namespace vexmo::ui
