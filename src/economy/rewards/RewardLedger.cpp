/*
 * Keeps debts in persisted data and sends each as a request under its own id until it is paid,
 * forgiven or given up. Owe stores them, and Settle sends one and lets Close record the outcome.
 * Debts whose holder is gone are sent from Update, and those left from earlier by SettleLeftovers,
 * after the first commerce update of a login. The set of sent ids keeps a debt from being sent
 * twice at once, and lookups see only the current player's debts.
 */
#include "economy/rewards/RewardLedger.h"

#include "backend/commerce/CommerceMethods.h"
#include "economy/currency/Currency.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/rewards/EntryFee.h"

namespace vexmo::economy {

using backend::ProductData;

namespace {

CurrencyMethods::Purchase Request(const Debt& debt) {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  if (const Currency* currency = Currency::Find(debt.Currency)) {
    const auto grant = [&methods, debt] { return methods.Grant(debt.Currency, debt.Amount, debt.Reason, debt.Id); };
    // A debt with a payment id gives something back, so the payment is repeated under its original
    // id and the grant follows only once that succeeds. If the spend product isn't in the
    // catalogue, the grant goes out alone.
    const ProductData* payment = debt.PaymentId.empty() ? nullptr : methods.GetProductData(currency->SpendProduct);
    if (!payment) return grant();
    return methods.GetCommerceMethods()
        .RepeatPurchase({.Product = *payment,
                         .CurrencyId = currency->Id,
                         .AmountToPurchase = debt.Amount,
                         .RequestId = debt.PaymentId})
        .Then(grant);
  }

  const ProductData* product = methods.GetProductData(debt.Product);
  // Only a product with a price of zero may be handed out, so that settling a reward can't charge
  // the player.
  if (product && std::ranges::count(product->Prices, 0, &backend::PriceData::Amount) > 0)
    return methods.PurchaseInGameProduct(*product, debt.Amount, true, debt.Reason, debt.Id);
  const std::runtime_error notFree("The catalogue has no free product " + debt.Product);
  Log::Error(notFree.what());
  return CurrencyMethods::Purchase::Rejected(notFree);
}

}  // namespace

RewardLedger& RewardLedger::Instance() { return Assets::Named<RewardLedger>("RewardLedger"); }

void RewardLedger::Init(const backend::VantorMethodsParams& params) {
  VantorMethods::Init(params);
  CurrencyMethods::Instance().GetCommerceMethods().OnCommerceDataUpdated.Add({this, &RewardLedger::SettleLeftovers});
}

// The stored debts stay. Only what belongs to this login is cleared, so the next one starts by
// settling leftovers again.
void RewardLedger::OnLogout(bool) {
  _hasSettledLeftovers = false;
  _holders.clear();
  _sent.clear();
  EntryFee::Forget();
}

std::optional<Debt> RewardLedger::Find(const std::string& id) const {
  const auto debts = _debts->GetOrCreateNew();
  for (const Debt& debt : *debts)
    if (debt.Id == id && debt.UserId == UserMethods().GetUserId()) return debt;
  return std::nullopt;
}

void RewardLedger::Owe(std::vector<Debt> debts, const Owner* holder) {
  // If A was sent, B is stored and C is new, A is dropped here, B only gets the new holder, and C
  // gets the holder and is written.
  std::erase_if(debts, [this](const Debt& debt) { return _sent.contains(debt.Id); });
  for (Debt& debt : debts) {
    debt.UserId = UserMethods().GetUserId();
    _holders[debt.Id] = holder;
  }
  std::erase_if(debts, [this](const Debt& debt) { return Find(debt.Id).has_value(); });
  _debts->UpdateData([&](std::vector<Debt>& all) { all.insert(all.end(), debts.begin(), debts.end()); });
}

void RewardLedger::Forgive(const std::string& id) {
  _holders.erase(id);
  if (IsWaiting(id)) Close(*Find(id), true);
}

bool RewardLedger::IsWaiting(const std::string& id) const { return !_sent.contains(id) && Find(id); }

Promise<ProductData> RewardLedger::Settle(const std::string& id) {
  _holders.erase(id);
  if (!IsWaiting(id)) return Promise<ProductData>::Rejected(std::logic_error("nothing is owed under " + id));
  const Debt debt = *Find(id);
  // Marked before the request leaves, so a second Settle for the same id is rejected while this
  // one is under way.
  _sent.insert(id);
  return Request(debt)
      .Catch(this,
             [this, debt](const std::exception& error) {
               // A grant costs nothing, so it is the payment that was refused.
               Close(debt, connector::IsServerError(error, connector::InsufficientFunds));
             })
      .Then(this, [this, debt](const ProductData& product) {
        Close(debt, true);
        // A repeated request gets the first one's answer, with the balance of that time.
        if (product.WalletData)
          CurrencyMethods::Instance()
              .GetCommerceMethods()
              .RequestGetBalance(product.WalletData->CurrencyId)
              .OnSettled([](const std::exception_ptr&) {});
      });
}

void RewardLedger::Close(const Debt& debt, bool isPaid) {
  // The fifth refusal ends it: a debt with 4 stored refusals is removed, while one with 3 goes to
  // 4 and stays.
  const bool isGivenUp = !isPaid && debt.Refusals + 1 >= MostRefusals;
  if (isGivenUp) Log::Error("The reward {} was refused {} times and is given up.", debt.Id, MostRefusals);
  // A refused debt counts as waiting again. A paid id stays in the set, so Owe ignores it until
  // the next logout.
  if (!isPaid) _sent.erase(debt.Id);
  _debts->UpdateData([&](std::vector<Debt>& all) {
    // Matched by the debt's own user, not the current one, as the answer may come after a logout.
    const auto stored =
        std::ranges::find_if(all, [&](const Debt& each) { return each.Id == debt.Id && each.UserId == debt.UserId; });
    if (stored == all.end()) return;
    ++stored->Refusals;
    if (isPaid || isGivenUp) all.erase(stored);
  });
}

void RewardLedger::SettleQuietly(const std::string& id) {
  Settle(id).OnSettled([](const std::exception_ptr&) {});
}

void RewardLedger::Update() {
  // The ids are gathered first because Settle erases from _holders, which would break the loop
  // over it. A debt owed without a holder is picked up here too.
  std::vector<std::string> abandoned;
  for (const auto& [id, holder] : _holders)
    if (!holder) abandoned.push_back(id);
  for (const std::string& id : abandoned) SettleQuietly(id);
}

void RewardLedger::SettleLeftovers() {
  if (std::exchange(_hasSettledLeftovers, true)) return;
  // Walks a copy, since settling can change the stored list. Debts with a holder are left to it.
  for (const Debt& debt : std::vector(*_debts->GetOrCreateNew()))
    if (debt.UserId == UserMethods().GetUserId() && !_holders.contains(debt.Id)) SettleQuietly(debt.Id);
}

const Register<RewardLedger, DebtsPersistedData> registered;

}  // namespace vexmo::economy
