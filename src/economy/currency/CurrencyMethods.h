#pragma once

#include <map>

#include "backend/VantorMethods.h"
#include "economy/currency/CurrencyWrapper.h"
#include "services/bus/Courier.h"
#include "services/bus/CurrencyType.h"

namespace vexmo::backend {
class CommerceMethods;
class CommonMethods;
class InventoryPersistedData;
}  // namespace vexmo::backend

namespace vexmo::economy {

struct StoreLoadedMessage : services::IBroadcasterMessage {};

// What the game asks of the commerce module: changes of balances, purchases with its own currencies, and the shop's
// layout. A request id makes a call safe to repeat: the server carries out only the first.
class CurrencyMethods : public backend::VantorMethods {
 public:
  using Product = backend::ProductData;
  using Purchase = Promise<Product>;
  using Text = connector::OptionalText;

  static constexpr const char* UsedStar = "use_one_star";  // the product that takes stars from the wallet

  static CurrencyMethods& Instance();

  Event<const Product&> OnPurchaseSuccess;
  Event<const Product&, const std::exception&> OnPurchaseFail;

  // For the CurrencyManager, through which features change balances.
  Purchase Grant(services::CurrencyType type, int amount, const Text& reason, const Text& requestId = {});
  Purchase Spend(services::CurrencyType type, int amount, const Text& reason, const Text& requestId = {});
  Purchase RewardTickets(int amount) { return Grant(services::CurrencyType::Tickets, amount, {}); }
  Purchase RewardGlints(int amount, const Text& reason) { return Grant(services::CurrencyType::Coins, amount, reason); }
  Purchase RewardStars(int amount, const Text& reason) { return Grant(services::CurrencyType::Stars, amount, reason); }
  Purchase SpendTickets(int amount) { return Spend(services::CurrencyType::Tickets, amount, {}); }
  Purchase SpendGlints(int amount, const Text& reason) { return Spend(services::CurrencyType::Coins, amount, reason); }
  Purchase SpendStars(int amount, const Text& reason, const Text& requestId = {}) {
    return Spend(services::CurrencyType::Stars, amount, reason, requestId);
  }

  // A purchase that the player sees, one at a time; false when it didn't start. It ends in one of the two events.
  // A product that is a reward goes through the RewardPayer instead.
  bool PurchaseProduct(const Product& product, const CurrencyWrapper* currency, int productAmount = 1);
  bool IsPurchasing() const { return _purchase.has_value(); }
  bool IsPurchasing(const Product& product) const { return _purchase && _purchase->productId == product.ProductId; }
  bool IsPurchaseLate() const;  // the server seems to be away
  Purchase PurchaseInGameProduct(const Product& product, int productAmount = 1, bool freeIfPossible = false,
                                 const Text& reason = {}, const Text& requestId = {});
  // Flies what was bought to the counters, and tells listeners and analytics.
  void AnnouncePurchase(const Product& product, int productAmount);

  // None for a product without a price in one of the game's currencies.
  static std::optional<backend::CurrencyId> GetCurrencyIdForProduct(const Product& product,
                                                                    bool freeIfPossible = false);
  CurrencyWrapper* GetCurrencyForProduct(const Product& product, bool freeIfPossible = false);
  CurrencyWrapper* GetCurrency(backend::CurrencyId currencyId);
  void AddCurrency(backend::CurrencyId currencyId, CurrencyKind type);

  const Product* GetProductData(std::string_view productName) const;  // holds until the next catalogue
  backend::WalletPersistedData* GetWallet(backend::CurrencyId currencyId) const;
  int GetProductsOwned(const Product& product) const { return GetProductsOwned(std::vector{product.Name}); }
  int GetProductsOwned(const std::vector<std::string>& productNames) const;
  void AddLocallyToInventory(const Product& product, int amount);
  backend::CommerceMethods& GetCommerceMethods() const;
  backend::InventoryPersistedData& GetInventoryData() const;

  const std::optional<economy::StoreLayout>& StoreLayout() const { return _storeLayout; }
  bool IsStoreLoaded() const { return _storeLayout.has_value(); }
  bool CallbacksEnabled() const { return _callbacksEnabled; }
  void SetCallbacksEnabled(bool enabled);

  void Init(const backend::VantorMethodsParams& params) override;
  void OnLogout(bool clearPersistence) override;

 private:
  Purchase Buy(std::string_view productName, int amount, const Text& reason, const Text& requestId);
  Purchase RequestPurchase(const Product& product, const CurrencyWrapper* currency, int amount, const Text& reason,
                           const Text& requestId);
  void SucceedPurchase(const Product& product, int productAmount);
  void FailPurchase(const Product& product, const std::exception& error);
  void OnSettingsReceived();
  void TellOfStore();
  void RefreshCurrencies();

  std::map<backend::CurrencyId, CurrencyWrapper> _currencies;
  std::optional<economy::StoreLayout> _storeLayout;
  bool _callbacksEnabled = true;
  struct Running {
    int64_t productId;
    double since;
  };
  std::optional<Running> _purchase;
};

}  // namespace vexmo::economy
