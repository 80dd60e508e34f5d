/*
 * Takes one offer from the tap to its delivery. The checks come first and cost nothing. Then the
 * tap is used up, and either the offer's own Purchase takes over or the payment is made and
 * Deliver runs.
 */
#include "economy/currency/Buy.h"

#include "backend/commerce/CommerceMethods.h"
#include "connector/Transaction.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/rewards/EntryFee.h"
#include "economy/store/ShopHelper.h"
#include "engine/input/Taps.h"

namespace vexmo::economy {

// A copy, since what it calls may put the next offer in its place.
bool Buy(Offer offer) {
  if (offer.Price > 0 && !Taps::AreMeantFor(2)) return false;
  if (offer.IsStillOffered && !offer.IsStillOffered()) {
    offer.OnChanged();
    return false;
  }
  CurrencyManager& currencies = *CurrencyManager::Instance();
  // Without the server's products no payment could be sent.
  const bool canPay = offer.Price <= 0 || CurrencyMethods::Instance().GetCommerceMethods().CommerceData().HasProducts();
  // CanAfford is asked for a free offer too, so its currency needs a wallet, or it throws.
  if (!canPay || !currencies.CanAfford(offer.Currency, offer.Price)) {
    ShopHelper::OpenShopPopup(offer.Currency, true);
    return false;
  }
  Taps::Spend();
  if (offer.Purchase) return offer.Purchase();
  const ChangeCurrencyBalanceData payment{.Type = offer.Currency,
                                          .Reason = offer.Reason,
                                          .BalanceChange = -offer.Price,
                                          .TrackingView = offer.View.empty() ? CurrentViewTag() : offer.View};
  // Lives until the return, so it spans both payment and delivery.
  const connector::Transaction together;
  // At price 0 neither branch runs: a change of 0 would be logged as an error.
  if (offer.Price > 0 && !offer.RefundReason.empty())
    EntryFee::Pay(payment, offer.RefundReason);
  else if (offer.Price > 0)
    currencies.ChangeCurrencyBalance(payment);
  offer.Deliver();
  return true;
}

}  // namespace vexmo::economy
