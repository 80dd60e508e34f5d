/*
 * Turns claimed rewards into debts in RewardLedger and then pays them, with a flight to a counter
 * where there is one. Claim writes the debts and calls the record; PayItem pays one item and finds
 * its debt by the id that DebtOf derives. Pay joins the two for callers without a view of their
 * own: it claims, queues the claim and lets PayQueue work through it item by item. Claim must come
 * before PayItem, as it also fills in an empty Id.
 */
#include "economy/rewards/RewardPayer.h"

#include "connector/Transaction.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/rewards/RewardLedger.h"
#include "engine/core/Guarded.h"
#include "tracking/Tracking.h"

namespace vexmo::economy {

using tracking::Tracking;

namespace {

// Undefined covers products as well as types that are not paid here; IsPayable tells the two
// apart.
CurrencyType CurrencyOf(PartyRewardItemType type) {
  switch (type) {
    case PartyRewardItemType::Tickets:
      return CurrencyType::Tickets;
    case PartyRewardItemType::Coins:
      return CurrencyType::Coins;
    case PartyRewardItemType::Stars:
      return CurrencyType::Stars;
    default:
      return CurrencyType::Undefined;
  }
}

// The id comes from the claim's Id and the item's place: "reward:level:5#0" for the first item of
// "level:5". Neither may change after Claim, or IsUnpaid and PayItem look for another debt. A
// product is owed once, whatever its Amount.
Debt DebtOf(const RewardClaim& claim, size_t index) {
  const PartyRewardItem& item = claim.Items.at(index);
  const bool isProduct = item.IsRewardType(PartyRewardItemType::Product);
  return {.Id = fmt::format("reward:{}#{}", claim.Id, index),
          .Currency = CurrencyOf(item.RewardType),
          .Product = isProduct ? item.Id : "",
          .Amount = isProduct ? 1 : item.Amount,
          .Reason = claim.Reason};
}

}  // namespace

RewardPayer& RewardPayer::Instance() { return Assets::Named<RewardPayer>("RewardPayer"); }

bool RewardPayer::IsPayable(PartyRewardItemType type) {
  return type == PartyRewardItemType::Product || CurrencyOf(type) != CurrencyType::Undefined;
}

bool RewardPayer::Claim(RewardClaim& claim, const Owner& presenter) {
  if (claim.Id.empty()) claim.Id = Random::Guid();
  // Lives until the method returns, so it spans the claims of the parts, the debts and the record.
  const connector::Transaction together;
  for (RewardClaim& part : claim.Parts) Claim(part, presenter);
  std::vector<Debt> debts;
  // With Parts this adds no debts, since each part has just written its own under its own Id.
  for (size_t index = 0; index < claim.Items.size() && claim.Parts.empty(); ++index)
    if (Debt debt = DebtOf(claim, index); IsPayable(claim.Items[index].RewardType) && debt.Amount > 0)
      debts.push_back(std::move(debt));
  RewardLedger::Instance().Owe(std::move(debts), &presenter);
  Guarded("claim " + claim.Id, claim.Record);  // also again, or what another device saved could offer it for ever
  return _claimed.insert(claim.Id).second;
}

bool RewardPayer::IsUnpaid(const RewardClaim& claim) {
  for (size_t index = 0; index < claim.Items.size(); ++index)
    if (RewardLedger::Instance().IsWaiting(DebtOf(claim, index).Id)) return true;
  return false;
}

void RewardPayer::PayItem(const RewardClaim& claim, size_t index, CurrencyAnimationTarget* counter, Vector2 start,
                          const Action<>& done) {
  // If Items show 30 coins and two parts hold 10 and 20, both are paid here under their own ids.
  // `done` then follows without waiting for their flights.
  for (const RewardClaim& part : claim.Parts)
    for (size_t place = 0; place < part.Items.size(); ++place)
      if (part.Items[place].IsRewardType(claim.Items[index].RewardType)) PayItem(part, place, counter, start);
  if (!claim.Parts.empty()) return done();
  const Debt debt = DebtOf(claim, index);
  if (!RewardLedger::Instance().IsWaiting(debt.Id)) {  // paid unseen: it still flies
    const bool canFly = counter && debt.Currency != CurrencyType::Undefined && debt.Amount > 0;
    return canFly ? CurrencyManager::Instance()->AnimateToTarget(*counter, debt.Amount, start, done) : done();
  }
  // Claim lets only payable items become debts, so a waiting one without a currency is a product.
  // Its `done` does not wait for Settle to finish.
  if (debt.Currency == CurrencyType::Undefined) {
    Tracking::TrackPurchaseFlowStarted(debt.Product, "Ok");
    RewardLedger::Instance()
        .Settle(debt.Id)
        .Then([](const backend::ProductData& product) { CurrencyMethods::Instance().AnnouncePurchase(product, 1); })
        .Catch([name = debt.Product](const std::exception& error) {
          Tracking::TrackPurchaseFlowFailed(name, error.what());
        });
    return done();
  }
  const ChangeCurrencyBalanceData change{.Type = debt.Currency,
                                         .Reason = debt.Reason,
                                         .BalanceChange = debt.Amount,
                                         .TrackingView = CurrentViewTag(),
                                         .SpentUnit = claim.SpentUnit,
                                         .IsReward = true,
                                         .RequestId = debt.Id};
  if (counter) return CurrencyManager::Instance()->GiveCurrencyAndAnimateToTarget(counter, change, start, done);
  CurrencyManager::Instance()->ChangeCurrencyBalance(change);
  done();
}

void RewardPayer::Pay(RewardClaim claim, Vector2 start, Action<> done) {
  if (!Claim(claim, *this)) return done();
  _queue.push_back({std::move(claim), start, std::move(done)});
  // A running PayQueue checks the queue again after each payout, so it takes this one too.
  if (!_paying.IsRunning()) _paying = StartRoutine(PayQueue());
}

Routine RewardPayer::PayQueue() {
  co_await NextFrame();  // so that a `done` that pays again finds this routine running
  while (!_queue.empty()) {
    const Payout payout = std::move(_queue.front());
    _queue.pop_front();
    for (size_t index = 0; index < payout.claim.Items.size(); ++index) {
      // Resolved by PayItem's `done`, which holds the next item back until this one is through.
      const Promise<> landed;
      const CurrencyType type = CurrencyOf(payout.claim.Items[index].RewardType);
      PayItem(payout.claim, index, CurrencyManager::Instance()->Animator().GetLatestTarget(type), payout.start,
              [landed] { landed.Resolve(); });
      co_await landed;
    }
    Guarded("payout " + payout.claim.Id, payout.done);
  }
}

// Debts in the ledger are not touched here. Emptying _claimed makes the first claim of a name
// after the next login count as new.
void RewardPayer::OnLogout(bool) {
  _paying.Stop();
  _queue.clear();
  _claimed.clear();
}

const Register<RewardPayer> registered;

}  // namespace vexmo::economy
