#pragma once

#include "solo/chapters/ChapterModeConfig.h"
#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::solo {

// Paints the ground in a chapter's two colours.
class BackgroundThemeLoader : public Component {
 public:
  void Init(const ChapterLook& chapter);  // keeps the view's own unless the chapter names both

  static constexpr auto Fields() { return FieldTable(Field("gradient", &BackgroundThemeLoader::_gradient)); }

 private:
  Ref<ui::GradientImage> _gradient;
};

}  // namespace vexmo::solo
