/*
 * Declares a popup that is filled and wired by one call of Offer, on top of the base's closing and
 * fading.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "solo/blaster/popups/PuzzlePopup.h"
#include "solo/blaster/puzzle/Boost.h"

namespace vexmo::solo {

// Sells one kind of booster.
class BoostShopPopup : public PuzzlePopup {
 public:
  // onBought runs once the stock has been raised and saved, just before the popup starts to hide.
  void Offer(puzzle::Boost boost, SpriteRef picture, Action<> onBought);

  static constexpr auto Fields() {
    using B = BoostShopPopup;
    // Extending the base's table keeps its close button bound too.
    return ExtendFields<PuzzlePopup>(Field("picture", &B::_picture), Field("use", &B::_use),
                                     Field("amount", &B::_amount), Field("price", &B::_price),
                                     Field("buyButton", &B::_buyButton));
  }

 private:
  Ref<Image> _picture;
  Ref<Text> _use, _amount, _price;
  Ref<ui::VXButton> _buyButton;
};

}  // namespace vexmo::solo
