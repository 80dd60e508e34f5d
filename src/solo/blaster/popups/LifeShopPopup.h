#pragma once

#include "solo/blaster/popups/PuzzlePopup.h"
#include "solo/widgets/EnergyBar.h"

namespace vexmo::solo {

// The missing lives for their share of a refill's price, or one for a video.
class LifeShopPopup : public PuzzlePopup {
 public:
  static constexpr const char* VideoPlacement = "RVBlasterOutOfLifes";

  static bool HasOffer();  // a life is missing, and the event goes on

  void Awake() override;
  void Update() override;

  static constexpr auto Fields() {
    using L = LifeShopPopup;
    return ExtendFields<PuzzlePopup>(Field("energyBar", &L::_energyBar), Field("amount", &L::_amount),
                                     Field("price", &L::_price), Field("buyButton", &L::_buyButton),
                                     Field("videoButton", &L::_videoButton));
  }

 private:
  void AddLives(int lives);

  Ref<EnergyBar> _energyBar;
  Ref<Text> _amount, _price;
  Ref<ui::VXButton> _buyButton, _videoButton;
};

}  // namespace vexmo::solo
