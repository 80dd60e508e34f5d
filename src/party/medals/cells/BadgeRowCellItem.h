#pragma once

#include "party/medals/BadgeCellData.h"
#include "party/medals/cells/BadgeMedals.h"
#include "ui/widgets/looks/UIGradient.h"
#include "ui/widgets/themes/ThemeData.h"

namespace vexmo::party {

// A category with its medals. That of a running party also has a ground, and can be tapped.
class BadgeRowCellItem : public Component {
 public:
  void SetData(const PartyBadgeData& data);

  static constexpr auto Fields() {
    using I = BadgeRowCellItem;
    return FieldTable(Field("name", &I::_name), Field("badge", &I::_badgeIcon), Field("medals", &I::_badgeMedals),
                      Optional("noMedals", &I::_noMedalsText), Optional("button", &I::_button),
                      Optional("background", &I::_background), Field("classicColours", &I::_classicColours),
                      Field("specialColours", &I::_specialColours));
  }

 private:
  Ref<Text> _name;
  Ref<Image> _badgeIcon;
  Ref<BadgeMedals> _badgeMedals;
  Ref<GameObject> _noMedalsText;
  Ref<Button> _button;
  Ref<ui::UIGradient> _background;
  ui::ColourPair _classicColours, _specialColours;
};

}  // namespace vexmo::party
