#include "engine/canvas/Image.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::social {

// Shows the theme's picture in the image beside it, or nothing.
class ThemableBackground : public ui::ThemableComponent {
 public:
  void ApplyTheme(const ui::ThemeData& theme) override {
    _image->SetEnabled(theme.Sprite() != nullptr);
    _image->SetSprite(theme.Sprite());
  }

  void CompleteTemplate() override {
    if (!_image) _image = GetComponent<Image>();
  }

  static constexpr auto Fields() { return FieldTable(Field("image", &ThemableBackground::_image)); }

 private:
  Ref<Image> _image;
};

const Register<ThemableBackground> registered;

}  // namespace vexmo::social
