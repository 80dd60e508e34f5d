#include "social/themes/ThemableBackground.h"

namespace vexmo::social {

const RegisterComponent<ThemableBackground> themableBackground("ThemableBackground");

void ThemableBackground::CompleteTemplate() {
  if (!_image) _image = GetComponent<Image>();
}

void ThemableBackground::ApplyTheme(const ui::ThemeData& theme) {
  _image->SetEnabled(theme.Sprite() != nullptr);
  _image->SetSprite(theme.Sprite());
}

}  // namespace vexmo::social
