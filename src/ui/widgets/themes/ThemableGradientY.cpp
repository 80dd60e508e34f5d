#include "ui/widgets/themes/ThemableGradientY.h"

namespace vexmo::ui {

const RegisterComponent<ThemableGradientY> registered("ThemableGradientY");

void ThemableGradientY::CompleteTemplate() {
  if (!_gradient) _gradient = GetComponent<GradientImageY>();
  if (!_image) _image = GetComponent<Image>();
}

void ThemableGradientY::ApplyTheme(const ThemeData& theme) {
  const bool isCovered = _isBackground && theme.Sprite();
  _image->SetEnabled(_showWithBackgroundSprite || !isCovered);
  if (!_image->IsEnabled()) return;
  const auto& [first, second] =
      _isBackground ? theme.Colors().BackgroundGradient : theme.Colors().InnerContainerGradient;
  _invertGradient ? _gradient->SetGradientColors(second, first) : _gradient->SetGradientColors(first, second);
}

}  // namespace vexmo::ui
