#include "economy/rewards/EntryFee.h"

#include "connector/Transaction.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/rewards/RewardLedger.h"

namespace vexmo::economy {

namespace {

struct OpenFee {
  ChangeCurrencyBalanceData refund;
};

ChangeCurrencyBalanceData TakeRefund() { return std::exchange(ProcessWide<OpenFee>().refund, {}); }

}  // namespace

void EntryFee::Pay(ChangeCurrencyBalanceData price, const std::string& refundReason) {
  RewardLedger& ledger = RewardLedger::Instance();
  price.RequestId = Random::Guid();
  const Debt debt{.Id = "refund:" + price.RequestId,
                  .Currency = price.Type,
                  .Amount = -price.BalanceChange,
                  .Reason = refundReason,
                  .PaymentId = price.RequestId};
  const connector::Transaction together;
  CurrencyManager::Instance()->ChangeCurrencyBalance(price);
  ledger.Owe({debt}, &ledger);
  ProcessWide<OpenFee>().refund = {.Type = price.Type,
                                   .Reason = refundReason,
                                   .BalanceChange = debt.Amount,
                                   .TrackingView = price.TrackingView,
                                   .RequestId = debt.Id};
}

void EntryFee::Keep() {
  if (const std::string id = TakeRefund().RequestId; !id.empty()) RewardLedger::Instance().Forgive(id);
}

bool EntryFee::Refund() {
  const ChangeCurrencyBalanceData refund = TakeRefund();
  if (!RewardLedger::Instance().IsWaiting(refund.RequestId)) return false;
  CurrencyManager::Instance()->ChangeCurrencyBalance(refund);
  return true;
}

}  // namespace vexmo::economy
