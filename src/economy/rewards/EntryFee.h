#pragma once

#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "engine/core/Function.h"

namespace vexmo::economy {

// What a player gives for the next question or move: the entry to a round, a continue, a booster. Until it is there,
// coins are owed back, which the next login pays, and all else isn't taken or noted yet. There is one at a time, since
// nobody plays two rounds.
struct EntryFee {
  static void Pay(ChangeCurrencyBalanceData price, const std::string& refundReason);
  static void Owe(ChangeCurrencyBalanceData refund, const std::string& paymentId = {});  // none: a video paid
  static void WhenKept(Action<> call);  // takes a free try or a booster, or notes that the round has begun
  static bool IsOpen();                 // something was given, and its question or move hasn't come
  static void Keep();                   // the player sees the question, or may make the move
  static bool Refund();                 // to whoever leaves before; false when no coins are owed
  static void Forget();                 // at a logout, after which the player's next login pays back
};

}  // namespace vexmo::economy
