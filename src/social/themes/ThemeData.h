#pragma once

#include "social/avatar/catalogue/Cosmetic.h"
#include "ui/widgets/themes/ThemeData.h"

namespace vexmo::social {

// A theme as the catalogue offers it.
class ThemeData : public ui::ThemeData, public Cosmetic {
 public:
  bool HideInEditor() const { return _hideInEditor; }
  int RequiredArenaLevel() const;  // -1 for none

  static constexpr auto Fields() {
    return ExtendFields<ui::ThemeData, Cosmetic>(Field("hideInEditor", &ThemeData::_hideInEditor));
  }

 private:
  bool _hideInEditor = false;
};

}  // namespace vexmo::social
