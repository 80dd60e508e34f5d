#pragma once

#include "backend/VantorMethods.h"
#include "backend/commerce/CommerceData.h"
#include "backend/commerce/InventoryPersistedData.h"
#include "backend/commerce/PurchaseHistoryPersistedData.h"
#include "backend/commerce/WalletPersistedData.h"
#include "engine/core/GrowingPause.h"

namespace vexmo::backend {

// What is to be bought, and how.
struct RequestPurchaseProduct2Params {
  ProductData Product;
  backend::CurrencyId CurrencyId{};
  int AmountToPurchase = 1;
  float CurrencyMultiplier = 1;
  int Level = 0;
  std::optional<std::vector<std::string>> ProductBlacklist = {};  // never comes out of a bundle
  connector::TrackVars TrackVars = {};
  connector::OptionalText RequestId = {};  // the server carries out only the first purchase of an id
};

struct ConsumeProductParams {
  ProductData Product;
  int Amount = 0;
  int CurrencyId = 0;
};

struct ConsumeProductResult {
  ProductData Product;
  bool Success = false;
};

// The game's economy. The server owns every balance and the inventory; what it last said of them is kept here and is
// up to date before a promise resolves. Fetches everything after a login, and when the player comes back after a while.
class CommerceMethods : public VantorMethods {
 public:
  using AwardedItems = std::vector<AwardedItemData>;

  Event<const ProductData&> OnProduct2Purchased;
  Event<> OnCommerceDataUpdated, OnCommerceDataFirstInitialized;
  Event<CurrencyId> OnWalletDataUpdated;     // with every balance that the server told
  Event<CurrencyId> OnWalletBalanceFetched;  // only with those that were asked for

  void FetchServerData();  // whatever may have changed on another device
  Promise<backend::CommerceData> RequestGetProducts();

  // The campaign is that of the product's offer.
  Promise<ProductData> RequestPurchaseProduct2(const RequestPurchaseProduct2Params& parameters,
                                               bool updateAllLocalWallets);
  // Once more under its id, to hear whether the server takes it: no balance changes here.
  Promise<> RepeatPurchase(const RequestPurchaseProduct2Params& parameters);
  [[deprecated("Use overload instead")]] Promise<ProductData> RequestPurchaseProduct2(const ProductData& product,
                                                                                      const std::string& currency,
                                                                                      int numberOfProducts);
  Promise<AwardedItems> RequestPurchaseAndConsumeBundleProduct(const RequestPurchaseProduct2Params& parameters);
  Promise<AwardedItems> RequestPurchaseAndConsumeBundleProduct(const ProductData& product, const std::string& currency);

  Promise<ProductData> RequestConsumeProduct(const ProductData& product, int numberOfProducts, int currency);
  // When this fails, some of them may be consumed all the same.
  Promise<std::vector<ConsumeProductResult>> RequestConsumeProductBatch(
      const std::vector<ConsumeProductParams>& productsToConsume);
  Promise<AwardedItems> RequestConsumeBundleProduct(const ProductData& product);

  Promise<WalletData> RequestGetBalance(CurrencyId currencyId);
  Promise<std::vector<WalletData>> RequestGetAllBalancesBatch();
  [[deprecated("Please use the batch version of this method.")]] Promise<std::vector<WalletData>>
  RequestGetAllBalances();

  Promise<connector::ExchangeRate> RequestGetExchangeRate(const std::string& purchaseCurrencyCode);
  Promise<connector::CommerceWallet> RequestSyncWallets(int64_t sourceUserId);
  // Never broken: without an answer it is the history known so far.
  Promise<backend::PurchaseHistoryData> RequestGetPurchaseHistory();

  CommercePersistedData& CommerceData() const { return *_commerceData; }
  InventoryPersistedData& InventoryData() const { return *_inventoryData; }
  PurchaseHistoryPersistedData* PurchaseHistoryData() const { return _purchaseHistoryData.Get(); }
  WalletPersistedData* GetPersistedWalletData(CurrencyId currencyId) const {
    return GetWallet(_walletDatas, currencyId);
  }
  const Wallets& GetAllPersistedWalletData() const { return _walletDatas; }

  // What can be spent: the balance that the server last told, less the payments that it hasn't answered, and with the
  // refunds that it owes.
  int64_t GetAvailableAmount(CurrencyId currencyId) const;
  // By the purchase of that id, whose answer ends it.
  void ExpectRefund(const std::string& requestId, const PriceData& refund) { _refunds[requestId] = refund; }
  void ForgetRefund(const std::string& requestId) { _refunds.erase(requestId); }

  // Until the server tells the balance again.
  void AddToLocalWallet(CurrencyId currencyId, int amount);
  void SubtractFromLocalWallet(CurrencyId currencyId, int amount);
  void TryUpdateAllLocalWalletData(const SingleOrArray<connector::CommerceWallet>& wallets);

  void Init(const VantorMethodsParams& params) override;
  void OnLogin(const LoginResult& result) override;
  void OnLogout(bool clearPersistence) override;

  static constexpr auto Fields() {
    using M = CommerceMethods;
    return FieldTable(Field("inventoryData", &M::_inventoryData), Field("walletDatas", &M::_walletDatas),
                      Field("commerceData", &M::_commerceData),
                      Optional("purchaseHistoryData", &M::_purchaseHistoryData),
                      Field("fetchProducts", &M::_fetchProducts), Field("fetchWallets", &M::_fetchWallets),
                      Renamed("commerceRefreshIntervalMinutes", "productsRefreshIntervalMinutes",
                              &M::_commerceRefreshIntervalMinutes));
  }

 protected:
  void TryRefreshData() override;

 private:
  void FetchProducts();

  std::vector<int> GetAllCurrencyIdsFromProduct(const ProductData& product) const;
  template <class R>
  R MakePurchase(const ProductData& product, const std::string& currency) const;
  template <class R>
  R MakePurchase(const RequestPurchaseProduct2Params& parameters) const;
  Promise<ProductData> Purchase(const connector::RequestPurchase2& request, const ProductData& product,
                                bool updateAllLocalWallets);
  // Sends a request whose answer tells what the player has now.
  template <class R>
  Promise<typename R::Answer> SendAndUpdate(const R& request);

  void UpdateLocalCommerceData(const connector::CommerceDetails& commerceDetails);
  void UpdateLocalWalletData(const connector::CommerceWallet& wallet);
  void TryUpdateLocalInventoryData(const SingleOrArray<connector::Item>& items);

  Ref<InventoryPersistedData> _inventoryData;
  Wallets _walletDatas;
  Ref<CommercePersistedData> _commerceData;
  Ref<PurchaseHistoryPersistedData> _purchaseHistoryData;
  bool _fetchProducts = true, _fetchWallets = true;
  int _commerceRefreshIntervalMinutes = 30;
  GrowingPause _productsPause;
  std::vector<std::shared_ptr<PriceData>> _unansweredPayments;
  std::map<std::string, PriceData> _refunds;
  std::optional<connector::PersistedRequests> _storedRequests;
  std::map<CurrencyId, int64_t> _paidEarlier;  // in the last run; none once the server has told the balance
  std::optional<double> _commerceDataTime;     // of the last balances that a login or a refresh brought
};

}  // namespace vexmo::backend
