#pragma once

#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "engine/core/Function.h"

namespace vexmo::economy {

// Something that the game sells outside of the shop.
struct Offer {
  std::string Reason;  // for the server and analytics
  int Price = 0;
  Action<> Deliver;                 // what it saves reaches the disk together with the payment
  Function<bool()> IsStillOffered;  // none: always
  std::string RefundReason;         // for the entry to a round that a crash would end: see EntryFee
  CurrencyType Currency = CurrencyType::Coins;
  std::string View = CurrentViewTag();
};

// Pays and delivers, or opens the shop at the currency that is missing. Says whether it was bought.
bool Buy(const Offer& offer);

}  // namespace vexmo::economy
