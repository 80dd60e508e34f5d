#pragma once

#include "economy/currency/ChangeCurrencyBalanceData.h"

namespace vexmo::economy {

// What a player has paid to enter a round that a crash would end. Until its questions come the fee is owed back, and
// the next login pays it. There is one at a time, since nobody enters two rounds.
struct EntryFee {
  static void Pay(ChangeCurrencyBalanceData price, const std::string& refundReason);
  static void Keep();  // the round has begun, or the player was given something else instead
  // Gives it back at once. False when nothing was paid.
  static bool Refund();
};

}  // namespace vexmo::economy
