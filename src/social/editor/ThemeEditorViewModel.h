#pragma once

#include "social/profile/ProfilePopup.h"
#include "social/themes/ThemeData.h"

namespace vexmo::social {

struct ThemeEditorViewModel : ui::IViewModel {
  std::vector<ThemeData*> Themes;
  Action<const ThemeData&> OnThemeSelected;
  Ref<ProfilePopup> Card;  // the theme that it shows is marked
};

}  // namespace vexmo::social
