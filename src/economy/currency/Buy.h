#pragma once

#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "engine/core/Function.h"

namespace vexmo::economy {

// Something for sale, made when its price is shown and handed to Buy by the tap: nobody pays for what has changed in
// between, nor more than the button says.
struct Offer {
  std::string Reason;               // for the server and analytics
  int Price = 0;                    // as shown
  Action<> Deliver;                 // what it saves reaches the disk together with the payment
  Function<bool()> IsStillOffered;  // at this price; none: always
  Action<> OnChanged;               // it isn't: the view shows what is true now
  std::string RefundReason;         // for what a player has only with the next question or move: see EntryFee
  CurrencyType Currency = CurrencyType::Coins;
  std::string View;           // none: the current one
  Function<bool()> Purchase;  // for a product of the shop: pays and delivers by itself, and says whether it has begun
};

// Pays and delivers, or opens the shop at the currency that is missing. Says whether it was bought.
bool Buy(Offer offer);

}  // namespace vexmo::economy
