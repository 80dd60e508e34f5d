#pragma once

#include "party/progress/PartyXPDisplay.h"

namespace vexmo::party {

// A category's badge inside a ring of experience.
class PartyCategoryBadgeController : public Component {
 public:
  void SetSprite(SpriteRef icon);
  PartyXPDisplay& XpDisplay() const { return *_xpDisplay; }

  static constexpr auto Fields() {
    using B = PartyCategoryBadgeController;
    return FieldTable(Field("xp", &B::_xpDisplay), Field("badge", &B::_badgeIcon));
  }

 private:
  Ref<PartyXPDisplay> _xpDisplay;
  Ref<Image> _badgeIcon;
};

}  // namespace vexmo::party
