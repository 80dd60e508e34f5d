/*
 * Shows a booster with its use, amount and price, and ties the buy button to a sale that raises
 * the stock, saves it and hides the popup.
 */
#include "solo/blaster/popups/BoostShopPopup.h"

#include "services/texts/Localisation.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/BlockPuzzleBridge.h"
#include "solo/blaster/scene/PuzzleSettings.h"

namespace vexmo::solo {

void BoostShopPopup::Offer(puzzle::Boost boost, SpriteRef picture, Action<> onBought) {
  const BoostSettings offer = PuzzleSettings::Instance().Of(boost);
  _picture->SetSprite(std::move(picture));
  _use->Content = services::Localisation::Text(TermOf(boost));
  _amount->Content = fmt::format("+{}", offer.amount);
  _price->Content = std::to_string(offer.cost);
  // The values are captured by copy because the delivery runs after Offer has returned. The stock
  // is read only then: 2 in stock and an amount of 3 give 5.
  const auto deliver = [this, offer, name = NameOf(boost), onBought] {
    BlockPuzzleBridge::SetBoostAmount(name, BlockPuzzleBridge::GetBoostAmount(name) + offer.amount);
    BlasterModeService::Instance().Save();  // for the other devices too: it is paid
    onBought();
    Hide();
  };
  const economy::Offer sale{.Reason = "BlasterBuyBoost", .Price = offer.cost, .Deliver = {this, deliver}};
  _buyButton->OnClick.Add({this, [sale] { BlockPuzzleBridge::PurchaseByGlints(sale); }});
}

const Register<BoostShopPopup> registered;

}  // namespace vexmo::solo
