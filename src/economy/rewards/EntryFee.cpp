#include "economy/rewards/EntryFee.h"

#include "connector/Transaction.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/rewards/RewardLedger.h"

namespace vexmo::economy {

namespace {

struct OpenFee {
  ChangeCurrencyBalanceData refund;
  std::vector<Action<>> later;
};

OpenFee TakeFee() { return std::exchange(ProcessWide<OpenFee>(), {}); }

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

void EntryFee::PayLater(Action<> pay) { ProcessWide<OpenFee>().later.push_back(std::move(pay)); }

void EntryFee::Keep() {
  const OpenFee fee = TakeFee();
  const connector::Transaction together;
  if (!fee.refund.RequestId.empty()) RewardLedger::Instance().Forgive(fee.refund.RequestId);
  for (const Action<>& pay : fee.later) pay();
}

bool EntryFee::Refund() {
  const ChangeCurrencyBalanceData refund = TakeFee().refund;
  if (!RewardLedger::Instance().IsWaiting(refund.RequestId)) return false;
  CurrencyManager::Instance()->ChangeCurrencyBalance(refund);
  return true;
}

void EntryFee::Forget() { TakeFee(); }

}  // namespace vexmo::economy
