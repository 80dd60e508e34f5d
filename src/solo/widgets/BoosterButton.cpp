#include "solo/widgets/BoosterButton.h"

#include "services/texts/Localisation.h"
#include "solo/Lists.h"
#include "solo/widgets/Purchases.h"
#include "tracking/typed/TrackingApiHelper.h"

namespace vexmo::solo {

void BoosterButton::Init(BoosterOffer offer) {
  _offer = std::move(offer);
  _usedTimes = 0;
  UpdatePaymentUI();
}

void BoosterButton::Show() { IsOffered() ? _button->Show() : Object().SetActive(false); }

void BoosterButton::Hide() {
  if (Object().IsActive()) _button->Hide();
}

int BoosterButton::GetIncreasingPrice() const {
  return _offer.prices.empty() ? 0 : AtOrLast(_offer.prices, -FreeUsesLeft());
}

void BoosterButton::UpdatePaymentUI() {
  const int left = FreeUsesLeft();
  _use = {.Reason = _offer.trackingId,
          .Price = left > 0 ? 0 : GetIncreasingPrice(),
          .Deliver = {this, &BoosterButton::Use},
          .IsStillOffered = {this, [this] { return IsOffered() && (!_offer.canUse || _offer.canUse()); }},
          .OnChanged = _offer.onOver,
          .RefundReason = _offer.trackingId};
  _freeDisplay->SetActive(left > 0);
  _freeText->Content = services::Localisation::Text("GENERAL_FREE") + (left > 1 ? fmt::format(" ×{}", left) : "");
  _priceDisplay->SetActive(left < 1 && IsOffered());
  _priceText->Content = std::to_string(_use.Price);
}

void BoosterButton::Use() {
  if (FreeUsesLeft() > 0)
    TrackUnpaidUse(_offer.trackingIdFree, _offer.trackingId,
                   "free_" + tracking::TrackingApiHelper::ToBiCase(_offer.trackingId));
  const int price = _use.Price;
  ++_usedTimes;
  UpdatePaymentUI();
  OnBoosterUsed(price, _usedTimes);
}

const Register<BoosterButton> registered;

}  // namespace vexmo::solo
