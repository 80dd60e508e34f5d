#pragma once

#include "backend/commerce/CommerceData.h"
#include "backend/commerce/WalletPersistedData.h"
#include "economy/store/StoreConfig.h"

namespace vexmo::economy {

class CurrencyMethods;

// One of the server's currencies as the shop sees it: the balance, and what things cost in it.
class CurrencyWrapper {
 public:
  using Listener = Action<CurrencyWrapper&>;

  CurrencyWrapper(CurrencyMethods& module, const CurrencyConfig& config) : _module(module), _config(config) {}

  backend::CurrencyId CurrencyId() const { return _config.CurrencyId; }
  CurrencyKind GetCurrencyType() const { return _config.CurrencyType; }

  // Hears when wallet or inventory may have changed, and once right away.
  void RegisterWalletListener(const Listener& listener);
  void UnregisterWalletListener(const Listener& listener) { _currencyRefreshedEvent.Remove(listener); }
  void TriggerCurrencyRefreshed();

  bool WalletAvailable() const { return Document() != nullptr; }
  backend::WalletData GetWallet() const;
  int64_t GetAvailableAmount() const;      // less what is on its way to the server
  void LocalWalletChange(int64_t amount);  // until the server tells the balance again

  int64_t GetCost(const backend::ProductData& product) const;  // 0 without a price in this currency
  bool CanAfford(const backend::ProductData* product, int productAmount = 1) const;
  std::string GetPriceString(const backend::ProductData& product) const;
  backend::CommercePersistedData& GetCommerceData() const;

 private:
  bool IsWallet() const { return _config.CurrencyType == CurrencyKind::Wallet; }
  backend::WalletPersistedData* Document() const;
  const backend::PriceData* FindPrice(const backend::ProductData& product) const;

  CurrencyMethods& _module;
  CurrencyConfig _config;
  Event<CurrencyWrapper&> _currencyRefreshedEvent;
};

}  // namespace vexmo::economy
