/*
 * Shows a category's icon next to its experience, and passes level, progress and reward position
 * straight to the nested display.
 */
#pragma once

#include "party/progress/PartyXPDisplay.h"

namespace vexmo::party {

// A category's badge inside a ring of experience.
class PartyCategoryBadgeController : public Component {
 public:
  void SetSprite(SpriteRef icon);
  void SetProgressBar(int level, float progress) { _xpDisplay->SetProgress(level, progress); }
  // The display takes the delay before the callback, so the two swap places here. The callback is
  // moved on, not copied.
  void AnimateProgress(const PartyXPChangeData& change, Action<> finished, float delay, bool fadeIn = false) {
    _xpDisplay->AnimateProgress(change, delay, std::move(finished), fadeIn);
  }
  GameObject& RewardPosition() const { return _xpDisplay->ReceiveRewardPosition(); }

  static constexpr auto Fields() {
    using B = PartyCategoryBadgeController;
    return FieldTable(Field("xp", &B::_xpDisplay), Field("badge", &B::_badgeIcon));
  }

 private:
  Ref<PartyXPDisplay> _xpDisplay;
  Ref<Image> _badgeIcon;
};

}  // namespace vexmo::party
