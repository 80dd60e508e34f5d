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

void EntryFee::Pay(const ChangeCurrencyBalanceData& price, const std::string& refundReason) {
  RewardLedger& ledger = RewardLedger::Instance();
  const Debt debt{
      .Id = "refund:" + Random::Guid(), .Currency = price.Type, .Amount = -price.BalanceChange, .Reason = refundReason};
  const connector::Transaction together;
  CurrencyManager::Instance()->ChangeCurrencyBalance(price);
  ledger.Owe({debt}, &ledger);
  ProcessWide<OpenFee>().refund = {.Type = price.Type,
                                   .Reason = refundReason,
                                   .BalanceChange = debt.Amount,
                                   .TrackingView = price.TrackingView,
                                   .DebtId = debt.Id};
}

void EntryFee::Keep() {
  if (const std::string id = TakeRefund().DebtId; !id.empty()) RewardLedger::Instance().Forgive(id);
}

bool EntryFee::Refund() {
  const ChangeCurrencyBalanceData refund = TakeRefund();
  if (!RewardLedger::Instance().IsWaiting(refund.DebtId)) return false;
  CurrencyManager::Instance()->ChangeCurrencyBalance(refund);
  return true;
}

}  // namespace vexmo::economy
