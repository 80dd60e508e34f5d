#pragma once

#include "solo/blaster/popups/PuzzlePopup.h"
#include "solo/widgets/EnergyBar.h"

namespace vexmo::solo {

// The end of a level, and the way into the one that is to be played now: the same after a loss, the next after a win.
class PuzzleResultPopup : public PuzzlePopup {
 public:
  void Awake() override;
  void Update() override;

  static constexpr auto Fields() {
    using P = PuzzleResultPopup;
    return ExtendFields<PuzzlePopup>(Field("restartButton", &P::_restartButton), Field("energyBar", &P::_energyBar),
                                     Field("shopButton", &P::_shopButton), Field("shop", &P::_shop));
  }

 protected:
  void OnClose() override { Leave(); }

  Ref<ui::VXButton> _restartButton;

 private:
  void OpenShop();
  void Restart();

  Ref<EnergyBar> _energyBar;
  Ref<ui::VXButton> _shopButton;
  Ref<GameObject> _shop;  // a template
};

}  // namespace vexmo::solo
