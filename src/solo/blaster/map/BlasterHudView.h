#pragma once

#include "solo/map/bar/HudView.h"

namespace vexmo::solo {

// Coins buy no entry here: without energy the play button offers a refill.
class BlasterHudView : public HudView {
 protected:
  void OnPlay() override;
  void PlayButtonStateChanged(PlayButtonState) override { HudView::PlayButtonStateChanged(PlayButtonState::Free); }
};

}  // namespace vexmo::solo
