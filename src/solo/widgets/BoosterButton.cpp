#include "solo/widgets/BoosterButton.h"

#include "economy/currency/Buy.h"
#include "services/texts/Localisation.h"
#include "solo/Lists.h"
#include "solo/widgets/Purchases.h"
#include "tracking/typed/TrackingApiHelper.h"

namespace vexmo::solo {

const RegisterComponent<BoosterButton> boosterButton("BoosterButton");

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

void BoosterButton::TryUseBooster() {
  if (!IsOffered()) return;
  const bool isFree = FreeUsesLeft() > 0;
  const int price = isFree ? 0 : GetIncreasingPrice();
  const auto use = [this, isFree, price] {
    if (isFree)
      TrackUnpaidUse(_offer.trackingIdFree, _offer.trackingId,
                     "free_" + tracking::TrackingApiHelper::ToBiCase(_offer.trackingId));
    ++_usedTimes;
    UpdatePaymentUI();
    OnBoosterUsed(price, _usedTimes);
  };
  economy::Buy({.Reason = _offer.trackingId, .Price = price, .Deliver = {this, use}, .IsStillOffered = _offer.canUse});
}

void BoosterButton::UpdatePaymentUI() {
  const int left = FreeUsesLeft();
  _freeDisplay->SetActive(left > 0);
  _freeText->Content = services::Localisation::Text("GENERAL_FREE") + (left > 1 ? fmt::format(" ×{}", left) : "");
  _priceDisplay->SetActive(left < 1 && IsOffered());
  _priceText->Content = std::to_string(GetIncreasingPrice());
}

}  // namespace vexmo::solo
