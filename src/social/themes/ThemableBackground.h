#pragma once

#include "engine/canvas/Image.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::social {

// Shows the theme's picture in the image beside it, or nothing.
class ThemableBackground : public ui::ThemableComponent {
 public:
  void ApplyTheme(const ui::ThemeData& theme) override;
  void CompleteTemplate() override;

  static constexpr auto Fields() { return FieldTable(Field("image", &ThemableBackground::_image)); }

 private:
  Ref<Image> _image;
};

}  // namespace vexmo::social
