/*
 * Tracks the one fee that is open between a payment and the question or move it buys. Pay takes
 * the coins and records the opposite amount as a debt in RewardLedger, which outlasts this
 * process. Keep then cancels that debt and runs the waiting calls, while Refund pays it back and
 * drops them. Both empty the shared OpenFee first.
 */
#include "economy/rewards/EntryFee.h"

#include "backend/commerce/CommerceMethods.h"
#include "connector/Transaction.h"
#include "economy/currency/Currency.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/rewards/RewardLedger.h"

namespace vexmo::economy {

namespace {

struct OpenFee {
  ChangeCurrencyBalanceData refund;
  std::vector<Action<>> whenKept;
};

// Taking and clearing in one step means a second Keep or Refund finds nothing, and a call run by
// Keep can register for the next fee without changing the list being walked.
OpenFee TakeFee() { return std::exchange(ProcessWide<OpenFee>(), {}); }

}  // namespace

void EntryFee::Pay(ChangeCurrencyBalanceData price, const std::string& refundReason) {
  price.RequestId = Random::Guid();
  const connector::Transaction together;
  CurrencyManager::Instance()->ChangeCurrencyBalance(price);
  Owe({.Type = price.Type,
       .Reason = refundReason,
       .BalanceChange = -price.BalanceChange,
       .TrackingView = price.TrackingView},
      price.RequestId);
}

void EntryFee::Owe(ChangeCurrencyBalanceData refund, const std::string& paymentId) {
  // An id derived from the payment ties the refund to it. Without a payment a fresh one is drawn.
  refund.RequestId = paymentId.empty() ? Random::Guid() : "refund:" + paymentId;
  RewardLedger& ledger = RewardLedger::Instance();
  ledger.Owe({{.Id = refund.RequestId,
               .Currency = refund.Type,
               .Amount = refund.BalanceChange,
               .Reason = refund.Reason,
               .PaymentId = paymentId}},
             &ledger);
  ProcessWide<OpenFee>().refund = std::move(refund);
}

void EntryFee::WhenKept(Action<> call) { ProcessWide<OpenFee>().whenKept.push_back(std::move(call)); }

bool EntryFee::IsOpen() {
  const OpenFee& fee = ProcessWide<OpenFee>();
  return !fee.refund.RequestId.empty() || !fee.whenKept.empty();
}

void EntryFee::Keep() {
  const OpenFee fee = TakeFee();
  const connector::Transaction together;
  if (!fee.refund.RequestId.empty()) RewardLedger::Instance().Forgive(fee.refund.RequestId);
  for (const Action<>& call : fee.whenKept) call();
}

bool EntryFee::Refund() {
  const ChangeCurrencyBalanceData refund = TakeFee().refund;
  // Also false when only free tries or boosters were given, as no refund was recorded for them.
  if (!RewardLedger::Instance().IsWaiting(refund.RequestId)) return false;
  // It shows at once, though the server may be out of reach.
  auto& commerce = CurrencyMethods::Instance().GetCommerceMethods();
  const connector::CommercePrice amount{int(Currency::Find(refund.Type)->Id), refund.BalanceChange};
  commerce.ExpectRefund(refund.RequestId, backend::PriceData(amount));
  CurrencyManager::Instance()->ChangeCurrencyBalance(refund, [refund, &commerce] {
    commerce.ForgetRefund(refund.RequestId);  // the payment may have been refused
    CurrencyManager::Instance()->TryBroadcastBalanceUpdated(refund.Type);
  });
  return true;
}

void EntryFee::Forget() { TakeFee(); }

}  // namespace vexmo::economy
