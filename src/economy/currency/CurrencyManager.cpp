/*
 * Reads, spends and grants the player's currencies and tells the counters when a figure has
 * changed. A grant goes through the RewardLedger and spending through CurrencyMethods; the answer
 * to either leads to tracking and the completion. The set of blocked currencies ties this to the
 * flights: while a currency is in it, GetBalance gives nothing by default and no update is
 * broadcast. A granting flight therefore blocks first, changes the balance next and starts the
 * icons last, and Release lifts the block when the first icon lands.
 */
#include "economy/currency/CurrencyManager.h"

#include <climits>

#include "backend/commerce/CommerceMethods.h"
#include "economy/currency/Currency.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/flight/CurrencyAnimationObject.h"
#include "economy/flight/CurrencyAnimationTarget.h"
#include "economy/rewards/RewardLedger.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"

namespace vexmo::economy {

using backend::CurrencyId;
using backend::ProductData;
using tracking::Tracking;

namespace {

constexpr float ShortestCount = 0.3f;

backend::WalletPersistedData* WalletOf(CurrencyType type) {
  const Currency* currency = Currency::Find(type);
  return currency ? CurrencyMethods::Instance().GetWallet(currency->Id) : nullptr;
}

// Precondition: the type has a row in the table, as the result of Find is dereferenced. GetBalance
// and CanAfford look first.
int64_t Available(CurrencyType type) {
  return CurrencyMethods::Instance().GetCommerceMethods().GetAvailableAmount(Currency::Find(type)->Id);
}

// A change with a RequestId settles a debt that is already in the ledger. Otherwise the debt is
// entered first and settled second, so that it is on record before the attempt to pay it out.
CurrencyMethods::Purchase Grant(const ChangeCurrencyBalanceData& change) {
  RewardLedger& ledger = RewardLedger::Instance();
  if (!change.RequestId.empty()) return ledger.Settle(change.RequestId);
  const Debt debt{
      .Id = Random::Guid(), .Currency = change.Type, .Amount = change.BalanceChange, .Reason = change.Reason};
  ledger.Owe({debt});
  return ledger.Settle(debt.Id);
}

// Reports the change as a trade of two sides, where the one that is no currency counts as 1. A
// grant of 5 tickets with SpentUnit "rv" receives 5 tickets for 1 rv; a change of -50 coins for
// "ClassicReroll" receives 1 of that reason for 50 coins.
void TrackEngagement(const ChangeCurrencyBalanceData& change) {
  using Helper = tracking::TrackingApiHelper;
  struct Side {
    std::string amount, unit;
  };
  const bool isGrant = change.BalanceChange > 0;
  const Side currency{std::to_string(std::abs(int64_t(change.BalanceChange))), Helper::ToBiCase(NameOf(change.Type))};
  const Side other{"1", Helper::ToBiCase(isGrant ? change.SpentUnit.value_or(change.Reason) : change.Reason)};
  const Side &received = isGrant ? currency : other, &spent = isGrant ? other : currency;
  tracking::TrackingApi::Trackeconomy_engagement("", Helper::GetBiEconomyReason(change.Reason), received.amount,
                                                 received.unit, spent.amount, spent.unit, Random::Guid());
}

}  // namespace

int NarrowAmount(int64_t amount) { return int(std::clamp<int64_t>(amount, INT_MIN, INT_MAX)); }

void CurrencyManager::Awake() {
  // A second instance leaves before it subscribes, or each wallet update would be broadcast twice.
  if (HasInstance() && Instance() != this) return Object().DestroyAtOnce();
  for (const Currency& currency : Currency::All())
    WalletOf(currency.Type)->OnUpdated.Add({this, [this, type = currency.Type](const backend::WalletData&) {
                                              TryBroadcastBalanceUpdated(type);
                                            }});
}

// The block is checked before the type, so a blocked currency gives nothing even when it has a
// wallet. PartyXp has none and reads as 0.
std::optional<int> CurrencyManager::GetBalance(CurrencyType type, bool ignoreBlocks) const {
  if (!ignoreBlocks && IsCurrencyUpdateBlocked(type)) return std::nullopt;
  if (Currency::Find(type)) return NarrowAmount(Available(type));
  if (type == CurrencyType::PartyXp) return 0;
  Log::Error("Failed to get balance for undefined type {}.", NameOf(type));
  return std::nullopt;
}

bool CurrencyManager::CanAfford(CurrencyType type, int64_t amount) const {
  if (!Currency::Find(type)) throw std::out_of_range(fmt::format("{} has no wallet (type)", NameOf(type)));
  // Compared in 64 bits, without narrowing, and regardless of blocks, so a flight does not stand
  // in the way of a purchase.
  return Available(type) >= amount;
}

void CurrencyManager::ChangeCurrencyBalance(const Change& change, Action<> completion) {
  if (change.BalanceChange == 0) {
    Log::Error("Tried to change balance without specifying balance change.");
    return completion();
  }
  if (!WalletOf(change.Type)) {
    if (change.Type != CurrencyType::PartyXp && change.Type != CurrencyType::Avatar)
      Log::Error("Failed to remove currency, type is undefined.");
    return TryBroadcastBalanceUpdated(change.Type);
  }
  // The sign picks the way: 50 is granted, -50 is spent as an amount of 50, since the product
  // bought already says the direction.
  const auto purchase = change.BalanceChange > 0 ? Grant(change)
                                                 : CurrencyMethods::Instance().Spend(
                                                       change.Type, NarrowAmount(-int64_t(change.BalanceChange)),
                                                       change.Reason, change.RequestId);
  // Told before the answer: what is spent has already left the balance.
  TryBroadcastBalanceUpdated(change.Type);
  // Holds copies, as the answer may come after the caller's change is gone. Null stands for a
  // refusal.
  const auto settle = [this, change, completion](const ProductData* bought) {
    TrackSettled(change, bought);
    completion();
    TrackEngagement(change);
  };
  purchase.Catch(this, [settle](const std::exception&) { settle(nullptr); })
      .Then(this, [settle](const ProductData& bought) { settle(&bought); });
}

// A block left over from an unfinished flight would otherwise keep that counter silent after the
// next login.
void CurrencyManager::OnLogout() { _blocked.clear(); }

void CurrencyManager::TrackSettled(const Change& change, const ProductData* bought) {
  const std::string& view = change.TrackingView;
  if (change.Type == CurrencyType::Coins)
    return Tracking::TrackCoinBalanceChanged(view, change.BalanceChange, change.Reason);
  if (change.Type == CurrencyType::Stars)
    return Tracking::TrackStarBalanceChanged(view, change.BalanceChange, change.Reason);
  // Tickets are reported with the name of the product bought, which a refusal does not have.
  if (!bought || change.Type != CurrencyType::Tickets) return;
  if (change.BalanceChange < 0) {
    Tracking::TrackTicketsSpent(view, bought->Name, -int64_t(change.BalanceChange));
    tracking::AttributionEventTracking::TrackTicketSpent();
    // While tickets are blocked GetBalance gives no value, which is not equal to 0, so nothing is
    // sent.
    if (GetBalance(CurrencyType::Tickets) == 0)
      tracking::TrackingApi::Trackeconomy_precursor("used_all_tickets", "play_arena");
  } else if (!view.empty()) {
    Tracking::TrackTicketsReceived(view, bought->Name, change.BalanceChange, change.IsReward, change.Reason);
  }
}

void CurrencyManager::SpendStars(const std::string& viewTag, const std::string& reason, Action<bool> completion) {
  backend::WalletPersistedData* wallet = WalletOf(CurrencyType::Stars);
  const int stars = NarrowAmount(wallet->GetAmount());
  if (stars < 1) return;
  Log::Information("Converting {} stars to progress", stars);
  // Emptied before the request, so that a second call before the answer finds no stars and sends
  // nothing.
  wallet->SetAmount(0);
  CurrencyMethods::Instance()
      .SpendStars(stars, reason)
      .OnSettled(Action<const std::exception_ptr&>(this, [=](const std::exception_ptr& error) {
        // After a refusal the server tells how many there are. Put back here, they would be spent again at once.
        Tracking::TrackStarBalanceChanged(viewTag, -stars, reason);
        completion(!error);
      }));
}

void CurrencyManager::GiveCurrencyAndAnimateToLatestTarget(const Change& change, Vector2 start, Action<> completion) {
  GiveCurrencyAndAnimateToTarget(_animator->GetLatestTarget(change.Type), change, start, std::move(completion));
}

void CurrencyManager::GiveCurrencyAndAnimateToOverlayTarget(const Change& change, Vector2 start, Action<> completion) {
  GiveCurrencyAndAnimateToTarget(_animator->GetOverlayTarget(change.Type), change, start, std::move(completion));
}

void CurrencyManager::GiveCurrencyAndAnimateToTarget(CurrencyAnimationTarget* target, const Change& change,
                                                     Vector2 start, Action<> completion) {
  if (change.BalanceChange < 1) return Log::Error("Balance must be positive.");
  // Must come before the change, which broadcasts at once and would let the counter jump ahead of
  // the icons. Fly sees to it that the block is lifted.
  BlockCurrencyUpdate(change.Type);
  ChangeCurrencyBalance(change);
  Fly(change.Type, target, change.BalanceChange, start, std::move(completion));
}

float CurrencyManager::AnimateToLatestRegisteredTarget(CurrencyType type, int amount, Vector2 start,
                                                       Action<> completion) {
  if (auto* const target = _animator->GetTargetInFront(type))
    return Fly(type, target, amount, start, std::move(completion));
  // With no target there is no flight to lift the block, so it is lifted here, and the figure is
  // shown without counting.
  UnblockAndBroadcast(type, false, 0);
  completion();
  return 0;
}

void CurrencyManager::AnimateToTarget(CurrencyAnimationTarget& target, int amount, Vector2 start, Action<> completion) {
  Fly(target.GetCurrencyTargetType(), &target, amount, start, std::move(completion));
}

void CurrencyManager::AnimateToOverlayTarget(CurrencyType type, int amount, Vector2 start, Action<> completion) {
  Fly(type, _animator->GetOverlayTarget(type), amount, start, std::move(completion));
}

void CurrencyManager::AnimateBundleToLatestRegisteredTargets(std::vector<CurrencyAmount> amounts, Vector2 start,
                                                             Action<> completion) {
  StartRoutine(FlyInTurn(std::move(amounts), start, std::move(completion)));
}

// Takes its parameters by value, since the coroutine goes on after its caller has returned. Each
// flight starts when the last icon of the one before has landed; a currency without a target takes
// 0 seconds and holds up nothing.
Routine CurrencyManager::FlyInTurn(std::vector<CurrencyAmount> amounts, Vector2 start, Action<> completion) {
  for (const CurrencyAmount& each : amounts)
    co_await Seconds{AnimateToLatestRegisteredTarget(each.Type, each.Amount, start)};
  completion();
}

// The counter starts to count when the first icon lands, and has its figure with the last.
float CurrencyManager::Fly(CurrencyType type, CurrencyAnimationTarget* target, int amount, Vector2 start,
                           Action<> completion) {
  CurrencyAnimationObject* object = _animator->GetCurrencyObject(type);
  const float first = object ? object->GetFirstReachedTargetTime() : 0;
  const float last = object ? object->GetLastReachedTargetTime(amount) : 0;
  _animator->Animate(object, target, start, amount, std::move(completion));
  // With the first icon at 0.8 s and the last at 2.0 s the counter waits 0.8 and counts for 1.2.
  // Had the last come at 0.9, the count would still take 0.3.
  if (type != CurrencyType::Undefined) StartRoutine(Release(type, first, std::max(last - first, ShortestCount)));
  return last;
}

Routine CurrencyManager::Release(CurrencyType type, float wait, float duration) {
  if (wait > 0) co_await Seconds{wait};
  UnblockAndBroadcast(type, true, duration);
}

void CurrencyManager::UnblockAndBroadcast(CurrencyType type, bool animate, float duration) {
  // Lifted first, as the broadcast is silent for a blocked currency.
  UnblockCurrencyUpdate(type);
  TryBroadcastBalanceUpdated(type, animate, duration);
}

void CurrencyManager::SetBlockProductCurrencyUpdate(bool block, const ProductData& product) {
  const CurrencyType type = GetCurrencyTypeFromProductData(product);
  if (type == CurrencyType::Undefined) return;
  // Blocks are not counted: however often a currency was blocked, one release frees it.
  block ? BlockCurrencyUpdate(type) : UnblockCurrencyUpdate(type);
}

void CurrencyManager::TryBroadcastBalanceUpdated(CurrencyType type, bool animate, float duration) {
  if (IsCurrencyUpdateBlocked(type)) return;
  services::Broadcaster::Publish(
      services::CurrencyUpdatedMessage{.CurrencyType = type, .Animate = animate, .Duration = duration});
}

CurrencyType CurrencyManager::GetCurrencyTypeFromCurrencyId(CurrencyId currencyId) {
  const Currency* currency = Currency::Find(currencyId);
  if (currency && !currency->ShopSection.empty()) return currency->Type;
  Log::Error("Currency counter update can not be un/blocked, type is not defined.");
  return CurrencyType::Undefined;
}

CurrencyType CurrencyManager::GetCurrencyTypeFromProductData(const ProductData& product) {
  return product.WalletData ? GetCurrencyTypeFromCurrencyId(product.WalletData->CurrencyId) : CurrencyType::Undefined;
}

std::string_view CurrencyManager::GetCurrencyStringFromCurrencyId(CurrencyId currencyId) {
  return NameOf(GetCurrencyTypeFromCurrencyId(currencyId));
}

std::vector<CurrencyAmount> CurrencyManager::GetCurrencyTypesFromBundleProductData(const ProductData& bundle) {
  std::vector<CurrencyAmount> amounts;
  if (!bundle.BundleData) return amounts;
  // An entry of 3 of a product that deposits 50 coins gives 150 coins. Names the catalogue lacks
  // and products without a deposit are passed over, and stars are dropped before their type is
  // asked for, which would log an error.
  for (const auto& [name, count] : bundle.BundleData->Entries)
    if (const ProductData* product = CurrencyMethods::Instance().GetProductData(name);
        product && product->WalletData && product->WalletData->CurrencyId != CurrencyId::Star)
      amounts.push_back({GetCurrencyTypeFromProductData(*product), NarrowAmount(product->WalletData->Amount * count)});
  return amounts;
}

const Register<CurrencyManager> registered;

}  // namespace vexmo::economy
