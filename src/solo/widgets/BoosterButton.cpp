/*
 * Offers a booster by a free or a paid button and keeps the terms of the next use in _use. Init
 * and Use rebuild these terms through UpdateOffer, and TryUseBooster hands them to Buy with Use as
 * the delivery. Use doesn't redraw the buttons, so Show has to be called again for that.
 */
#include "solo/widgets/BoosterButton.h"

#include "services/texts/Localisation.h"
#include "solo/Lists.h"
#include "solo/widgets/Purchases.h"
#include "tracking/typed/TrackingApiHelper.h"

namespace vexmo::solo {

void BoosterButton::Init(BoosterOffer offer) {
  _offer = std::move(offer);
  _usedTimes = 0;
  UpdateOffer();
}

void BoosterButton::Show() {
  const int left = FreeUsesLeft();
  // The number is added from two up: three left gives " ×3", one left just the word.
  _freeText->Content = services::Localisation::Text("GENERAL_FREE") + (left > 1 ? fmt::format(" ×{}", left) : "");
  _priceText->Content = std::to_string(_use.Price);
  const auto show = [](ui::VXButton& button, bool isShown) {
    isShown ? button.Show() : button.Object().SetActive(false);
  };
  show(*_free, left > 0);
  show(*_pay, left < 1 && IsOffered());
}

void BoosterButton::Hide() {
  for (const auto& button : {_free, _pay})
    if (button->Object().IsActive()) button->Hide();
}

int BoosterButton::GetIncreasingPrice() const {
  // Once the free uses are gone, the negated rest is the index of the paid use: with 2 free and 3
  // used, -(2 - 3) = 1, the second price.
  return _offer.prices.empty() ? 0 : AtOrLast(_offer.prices, -FreeUsesLeft());
}

void BoosterButton::UpdateOffer() {
  _use = {.Reason = _offer.trackingId,
          .Price = FreeUsesLeft() > 0 ? 0 : GetIncreasingPrice(),
          .Deliver = {this, &BoosterButton::Use},
          .IsStillOffered = {this, [this] { return IsOffered() && (!_offer.canUse || _offer.canUse()); }},
          .OnChanged = _offer.onOver,
          .RefundReason = _offer.trackingId};
}

void BoosterButton::Use() {
  // Asked before the count goes up, or the last free use would not be tracked.
  if (FreeUsesLeft() > 0)
    TrackUnpaidUse(_offer.trackingIdFree, _offer.trackingId,
                   "free_" + tracking::TrackingApiHelper::ToBiCase(_offer.trackingId));
  // Kept because UpdateOffer puts the price of the next use into _use.
  const int price = _use.Price;
  ++_usedTimes;
  UpdateOffer();
  OnBoosterUsed(price, _usedTimes);
}

const Register<BoosterButton> registered;

}  // namespace vexmo::solo
