#pragma once

#include <set>

#include "backend/Singleton.h"
#include "backend/VantorConfig.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/flight/CurrencyAnimator.h"
#include "engine/core/Promise.h"

namespace vexmo::backend {
struct ProductData;
class WalletPersistedData;
}  // namespace vexmo::backend

namespace vexmo::economy {

struct CurrencyAmount {
  CurrencyType Type;
  int Amount;
};

int NarrowAmount(int64_t amount);  // what is too large becomes the largest there is

// Where every mode reads a balance, spends and grants. What is spent is gone at once, and comes back if the server
// refuses it; what is granted shows with the server's answer. While icons fly to a counter its currency is blocked, so
// that the figure waits for them.
class CurrencyManager : public backend::Singleton<CurrencyManager> {
 public:
  using Change = ChangeCurrencyBalanceData;

  std::optional<int> GetBalance(CurrencyType type, bool ignoreBlocks = false) const;  // none while it is blocked
  bool CanAfford(CurrencyType type, int64_t amount) const;  // throws std::out_of_range for a type without a wallet

  // The completion comes with the server's answer, be it a refusal. A grant is kept until the server has it.
  void ChangeCurrencyBalance(const Change& change, Action<> completion = {});
  // All of them, unless there are none. The completion hears whether the server took them.
  void SpendStars(const std::string& viewTag, const std::string& reason, Action<bool> completion);

  // Grants with a flight of icons. They start at a point of the world, or with {} in the middle of the screen, and the
  // completion comes when they have landed. Rewards that are claimed go through the RewardPayer.
  void GiveCurrencyAndAnimateToLatestTarget(const Change& change, Vector2 start = {}, Action<> completion = {});
  void GiveCurrencyAndAnimateToTarget(CurrencyAnimationTarget* target, const Change& change, Vector2 start = {},
                                      Action<> completion = {});
  void GiveCurrencyAndAnimateToOverlayTarget(const Change& change, Vector2 start = {}, Action<> completion = {});
  // The flight alone. The first answers the seconds until the last icon lands.
  float AnimateToLatestRegisteredTarget(CurrencyType type, int amount, Vector2 start = {}, Action<> completion = {});
  void AnimateToTarget(CurrencyAnimationTarget& target, int amount, Vector2 start = {}, Action<> completion = {});
  void AnimateToOverlayTarget(CurrencyType type, int amount, Vector2 start = {}, Action<> completion = {});
  void AnimateBundleToLatestRegisteredTargets(std::vector<CurrencyAmount> amounts, Vector2 start = {},
                                              Action<> completion = {});

  CurrencyAnimator& Animator() const { return *_animator; }
  void RegisterTargetAsLatest(CurrencyAnimationTarget& target) { _animator->RegisterTargetAsLatest(target); }
  void UnregisterAsTarget(CurrencyAnimationTarget& target) { _animator->UnregisterAsTarget(target); }

  void BlockCurrencyUpdate(CurrencyType type) { _blocked.insert(type); }
  void UnblockCurrencyUpdate(CurrencyType type) { _blocked.erase(type); }
  bool IsCurrencyUpdateBlocked(CurrencyType type) const { return _blocked.contains(type); }
  void UnblockAndBroadcast(CurrencyType type, bool animate, float duration);
  void SetBlockProductCurrencyUpdate(bool block, const backend::ProductData& product);
  void TryBroadcastBalanceUpdated(CurrencyType type, bool animate = true, float duration = 0);

  // Coins and tickets alone have counters; any other id is logged and gives Undefined.
  static CurrencyType GetCurrencyTypeFromCurrencyId(backend::CurrencyId currencyId);
  static CurrencyType GetCurrencyTypeFromProductData(const backend::ProductData& product);
  static std::string_view GetCurrencyStringFromCurrencyId(backend::CurrencyId currencyId);
  static std::vector<CurrencyAmount> GetCurrencyTypesFromBundleProductData(
      const backend::ProductData& bundle);  // no stars

  void Awake() override;
  void OnLogout();

  static constexpr auto Fields() { return FieldTable(Field("animator", &CurrencyManager::_animator)); }

 private:
  void TrackSettled(const Change& change, const backend::ProductData* bought);
  float Fly(CurrencyType type, CurrencyAnimationTarget* target, int amount, Vector2 start, Action<> completion);
  Routine Release(CurrencyType type, float wait, float duration);
  Routine FlyInTurn(std::vector<CurrencyAmount> amounts, Vector2 start, Action<> completion);

  Ref<CurrencyAnimator> _animator;
  std::set<CurrencyType> _blocked;
};

}  // namespace vexmo::economy
