#include "backend/commerce/CommerceMethods.h"

#include <algorithm>
#include <set>

#include "engine/core/Clock.h"

namespace vexmo::backend {

using namespace connector;

namespace {

constexpr std::string_view Tag = "Commerce";

std::string NumberOf(CurrencyId currencyId) { return std::to_string(int(currencyId)); }

CommerceMethods::AwardedItems CreateAwardedItems(const CommerceConsumeBundleResponse& answer) {
  const auto& awarded = answer.awardedProducts.Items();
  return {awarded.begin(), awarded.end()};
}

PriceData PaymentOf(const RequestPurchase2& request) {
  PriceData payment;
  for (const CommercePrice& price : request.product.prices.Items())
    if (std::to_string(price.currency) == request.currency) payment = PriceData(price);
  payment.Amount *= request.numberOfProducts;
  return payment;
}

RequestConsumeProduct MakeConsumption(const ProductData& product, int numberOfProducts, int currency) {
  RequestConsumeProduct request;
  request.productName = product.Name;
  request.numberOfProducts = numberOfProducts;
  request.currency = currency;
  return request;
}

}  // namespace

void CommerceMethods::Init(const VantorMethodsParams& params) {
  VantorMethods::Init(params);
  _storedRequests.emplace(params.persistence);
}

// What an earlier run has paid is sent again before the balances are asked for, so only the old ones lack it.
void CommerceMethods::OnLogin(const LoginResult& result) {
  FetchServerData();
  _unansweredPayments.clear();
  _refunds.clear();
  _paidEarlier.clear();
  std::set<std::string> counted;  // a payment that is repeated stands there twice
  for (const auto& [name, stored] : _storedRequests->Read(result.UserId)) {
    if (stored.uri != RequestPurchase2::Attribute.uri || !counted.insert(stored.Id()).second) continue;
    RequestPurchase2 request;
    FromJson(stored.data.Members(), request);
    const PriceData payment = PaymentOf(request);
    _paidEarlier[payment.CurrencyId] += payment.Amount;
  }
}

void CommerceMethods::FetchServerData() {
  if (_fetchProducts) FetchProducts();
  if (_fetchWallets)
    RequestGetAllBalancesBatch()
        .Then(this, [this](const std::vector<WalletData>&) { _commerceDataTime = Clock::SinceStart(); })
        .OnSettled([](const std::exception_ptr&) {});
}

void CommerceMethods::FetchProducts() {
  RequestGetProducts().OnSettled(Action<const std::exception_ptr&>(this, [this](const std::exception_ptr& error) {
    if (error && !CommerceData().HasProducts())
      _productsPause.CallLater({this, &CommerceMethods::FetchProducts});
    else
      _productsPause.Cancel();
  }));
}

void CommerceMethods::TryRefreshData() {
  if (_commerceDataTime && (Clock::SinceStart() - *_commerceDataTime) / 60 > _commerceRefreshIntervalMinutes)
    FetchServerData();
}

void CommerceMethods::OnLogout(bool clearPersistence) {
  _productsPause.Cancel();
  _commerceDataTime.reset();
  _unansweredPayments.clear();
  _refunds.clear();
  if (!clearPersistence) return;
  _inventoryData->ClearMemoryAndFile();
  _commerceData->ClearMemoryAndFile();
  for (const auto& wallet : _walletDatas) wallet->ClearMemoryAndFile();
  if (_purchaseHistoryData) _purchaseHistoryData->ClearMemoryAndFile();
}

Promise<CommerceData> CommerceMethods::RequestGetProducts() {
  return Send(RequestCommerceDetails()).Then(this, [this](const CommerceDetails& answer) {
    UpdateLocalCommerceData(answer);
    return *_commerceData->GetOrCreateNew();
  });
}

void CommerceMethods::UpdateLocalCommerceData(const CommerceDetails& commerceDetails) {
  const bool isFirst = !_commerceData->IsSet();
  _commerceData->Set(commerceDetails);
  if (isFirst) OnCommerceDataFirstInitialized();
  OnCommerceDataUpdated();
}

void CommerceMethods::UpdateLocalWalletData(const CommerceWallet& wallet) {
  const auto currencyId = CurrencyId(wallet.currency);
  WalletPersistedData* known = GetPersistedWalletData(currencyId);
  if (!known) return Utils::LogError(Tag, fmt::format("Wallet for currency {} not found!", wallet.currency));
  const std::string name(NameOf(currencyId));
  Utils::Log(Tag, fmt::format("Setting wallet: {}({}) with amount: {}", name.empty() ? NumberOf(currencyId) : name,
                              wallet.currency, wallet.amount));
  _paidEarlier.erase(currencyId);
  known->Set(wallet);
  OnWalletDataUpdated(currencyId);
}

void CommerceMethods::TryUpdateAllLocalWalletData(const SingleOrArray<CommerceWallet>& wallets) {
  for (const CommerceWallet& wallet : wallets.Items()) UpdateLocalWalletData(wallet);
}

void CommerceMethods::TryUpdateLocalInventoryData(const SingleOrArray<Item>& items) {
  if (items) _inventoryData->Set(*items);
}

int64_t CommerceMethods::GetAvailableAmount(CurrencyId currencyId) const {
  WalletPersistedData* wallet = GetPersistedWalletData(currencyId);
  int64_t amount = wallet ? wallet->GetAmount() : 0;
  if (const auto paid = _paidEarlier.find(currencyId); paid != _paidEarlier.end()) amount -= paid->second;
  for (const auto& payment : _unansweredPayments)
    if (payment->CurrencyId == currencyId) amount -= payment->Amount;
  for (const auto& [id, refund] : _refunds)
    if (refund.CurrencyId == currencyId) amount += refund.Amount;
  return std::max<int64_t>(amount, 0);
}

void CommerceMethods::AddToLocalWallet(CurrencyId currencyId, int amount) {
  if (WalletPersistedData* wallet = GetPersistedWalletData(currencyId)) return wallet->AddAmount(amount);
  Utils::LogError(Tag, fmt::format("Wallet for currency {} not found!", int(currencyId)));
}

void CommerceMethods::SubtractFromLocalWallet(CurrencyId currencyId, int amount) {
  AddToLocalWallet(currencyId, -amount);
}

// The wallets that a purchase changes: those it is paid from, then those it fills.
std::vector<int> CommerceMethods::GetAllCurrencyIdsFromProduct(const ProductData& product) const {
  std::vector<int> currencies;
  const auto add = [&](const PriceData& price) {
    const int currency = int(price.CurrencyId);
    if (price.Amount != 0 && price.CurrencyId != CurrencyId::IAP &&
        std::find(currencies.begin(), currencies.end(), currency) == currencies.end())
      currencies.push_back(currency);
  };
  for (const PriceData& price : product.Prices) add(price);
  if (product.Type == ProductType::Bundle && product.BundleData) {
    for (const BundleEntryData& entry : product.BundleData->Entries)
      if (const ProductData* content = _commerceData->GetProduct(entry.ProductName); content && content->WalletData)
        add(*content->WalletData);
  } else if (product.WalletData) {
    add(*product.WalletData);
  }
  return currencies;
}

template <class R>
R CommerceMethods::MakePurchase(const ProductData& product, const std::string& currency) const {
  R request;
  request.product = product.ToCommerceProduct();
  request.currency = currency;
  request.currencies = GetAllCurrencyIdsFromProduct(product);
  return request;
}

template <class R>
R CommerceMethods::MakePurchase(const RequestPurchaseProduct2Params& parameters) const {
  R request = MakePurchase<R>(parameters.Product, NumberOf(parameters.CurrencyId));
  request.numberOfProducts = parameters.AmountToPurchase;
  request.level = parameters.Level;
  const auto catalogue = _commerceData->GetOrCreateNew();
  if (const OfferData* offer = catalogue->FindOffer(parameters.Product.Name)) request.campaignKey = offer->CampaignKey;
  request.TrackVars(parameters.TrackVars);
  return request;
}

Promise<ProductData> CommerceMethods::Purchase(const RequestPurchase2& request, const ProductData& product,
                                               bool updateAllLocalWallets) {
  const auto payment = std::make_shared<PriceData>(PaymentOf(request));
  _unansweredPayments.push_back(payment);
  const std::string id = request.requestId.value_or("");
  // A refund goes ahead, since a payment that waits may be made from it.
  return (_refunds.contains(id) ? QueueExecutor().QueueRequestFirst(request) : Send(request))
      .Finally(this,
               [this, payment, id] {
                 std::erase(_unansweredPayments, payment);
                 _refunds.erase(id);
               })
      .Then(this, [=, this](const Purchase2Response& answer) {
        if (updateAllLocalWallets) TryUpdateAllLocalWalletData(answer.wallets);
        if (answer.user) TryUpdateLocalInventoryData(answer.user->inventory);
        OnProduct2Purchased(product);
        return product;
      });
}

Promise<ProductData> CommerceMethods::RequestPurchaseProduct2(const RequestPurchaseProduct2Params& parameters,
                                                              bool updateAllLocalWallets) {
  auto request = MakePurchase<RequestPurchase2>(parameters);
  request.currencyMultiplier = parameters.CurrencyMultiplier;
  request.requestId = parameters.RequestId;
  return Purchase(request, parameters.Product, updateAllLocalWallets);
}

Promise<> CommerceMethods::RepeatPurchase(const RequestPurchaseProduct2Params& parameters) {
  auto request = MakePurchase<RequestPurchase2>(parameters);
  request.requestId = parameters.RequestId;
  return Send(request).WithoutValue();
}

Promise<ProductData> CommerceMethods::RequestPurchaseProduct2(const ProductData& product, const std::string& currency,
                                                              int numberOfProducts) {
  auto request = MakePurchase<RequestPurchase2>(product, currency);
  request.numberOfProducts = numberOfProducts;
  return Purchase(request, product, true);
}

template <class R>
Promise<typename R::Answer> CommerceMethods::SendAndUpdate(const R& request) {
  return Send(request).Then(this, [this](const typename R::Answer& answer) {
    TryUpdateAllLocalWalletData(answer.newBalances);
    TryUpdateLocalInventoryData(answer.newInventory);
  });
}

Promise<CommerceMethods::AwardedItems> CommerceMethods::RequestPurchaseAndConsumeBundleProduct(
    const RequestPurchaseProduct2Params& parameters) {
  auto request = MakePurchase<connector::RequestPurchaseAndConsumeBundleProduct>(parameters);
  request.productBlacklist = parameters.ProductBlacklist;
  return SendAndUpdate(request).Then(CreateAwardedItems);
}

Promise<CommerceMethods::AwardedItems> CommerceMethods::RequestPurchaseAndConsumeBundleProduct(
    const ProductData& product, const std::string& currency) {
  return SendAndUpdate(MakePurchase<connector::RequestPurchaseAndConsumeBundleProduct>(product, currency))
      .Then(CreateAwardedItems);
}

Promise<ProductData> CommerceMethods::RequestConsumeProduct(const ProductData& product, int numberOfProducts,
                                                            int currency) {
  return SendAndUpdate(MakeConsumption(product, numberOfProducts, currency))
      .Then([product](const WalletAndInventoryUpdateResponse&) { return product; });
}

Promise<std::vector<ConsumeProductResult>> CommerceMethods::RequestConsumeProductBatch(
    const std::vector<ConsumeProductParams>& productsToConsume) {
  connector::RequestConsumeProductBatch request;
  for (const auto& [product, amount, currency] : productsToConsume)
    request.commerceRequests.push_back(MakeConsumption(product, amount, currency));
  // Not a request's error, since that would say that nothing was consumed.
  const auto consumed =
      SendAndUpdate(request).Catch([](const std::exception& error) { throw std::runtime_error(error.what()); });
  return consumed.Then([productsToConsume](const CommerceConsumeProductBatchResponse& answer) {
    const auto& failed = answer.unsuccessfulCommerceRequests.Items();
    std::vector<ConsumeProductResult> results;
    for (const ConsumeProductParams& each : productsToConsume)
      results.push_back({each.Product, std::find(failed.begin(), failed.end(), each.Product.Name) == failed.end()});
    return results;
  });
}

Promise<CommerceMethods::AwardedItems> CommerceMethods::RequestConsumeBundleProduct(const ProductData& product) {
  connector::RequestConsumeBundleProduct request;
  request.productName = product.Name;
  return SendAndUpdate(request).Then(CreateAwardedItems);
}

Promise<WalletData> CommerceMethods::RequestGetBalance(CurrencyId currencyId) {
  WalletPersistedData* wallet = GetPersistedWalletData(currencyId);
  if (!wallet)
    return Promise<WalletData>::Rejected(
        std::invalid_argument(fmt::format("Wallet for currency {} not found!", int(currencyId))));
  connector::RequestGetBalance request;
  request.currency = NumberOf(currencyId);
  request.localAmount = int(wallet->GetAmount());
  return Send(request).Then(this, [this, wallet](const CommerceWallet& answer) {
    UpdateLocalWalletData(answer);
    const WalletData data = *wallet->GetOrCreateNew();
    OnWalletBalanceFetched(CurrencyId(data.Currency));
    return data;
  });
}

Promise<std::vector<WalletData>> CommerceMethods::RequestGetAllBalancesBatch() {
  RequestGetMultipleBalances request;
  request.currencies.emplace();
  for (const auto& wallet : _walletDatas) request.currencies->push_back(int(wallet->GetCurrencyId()));
  return Send(request).Then(this, [this](const GetMultipleBalancesResponse& answer) {
    TryUpdateLocalInventoryData(answer.inventory);
    std::vector<WalletData> balances;
    for (const CommerceWallet& wallet : answer.wallet.Items()) {
      UpdateLocalWalletData(wallet);
      OnWalletBalanceFetched(CurrencyId(wallet.currency));
      if (auto* known = GetPersistedWalletData(CurrencyId(wallet.currency)))
        balances.push_back(*known->GetOrCreateNew());
    }
    return balances;
  });
}

Promise<std::vector<WalletData>> CommerceMethods::RequestGetAllBalances() {
  std::vector<Promise<WalletData>> requests;
  for (const auto& wallet : _walletDatas) requests.push_back(RequestGetBalance(wallet->GetCurrencyId()));
  return AllOf(requests).Then([requests] {
    std::vector<WalletData> balances;
    for (const auto& request : requests) balances.push_back(request.Get());
    return balances;
  });
}

Promise<ExchangeRate> CommerceMethods::RequestGetExchangeRate(const std::string& purchaseCurrencyCode) {
  RequestExchangeRate request;
  request.purchaseCurrency = purchaseCurrencyCode;
  return Send(request);
}

Promise<CommerceWallet> CommerceMethods::RequestSyncWallets(int64_t sourceUserId) {
  SyncWalletsRequest request;
  request.syncSourceUserId = sourceUserId;
  return Send(request);
}

Promise<PurchaseHistoryData> CommerceMethods::RequestGetPurchaseHistory() {
  const Promise<backend::PurchaseHistoryData> history;
  Send(RequestPurchaseHistory())
      .Then(this,
            [this](const PurchaseHistory& answer) {
              if (_purchaseHistoryData) _purchaseHistoryData->Set(answer);
            })
      .Catch([](const std::exception& error) { Utils::LogError(Tag, error.what()); })
      .OnSettled([history, stored = _purchaseHistoryData](const std::exception_ptr&) {
        history.Resolve(stored ? *stored->GetOrCreateNew() : backend::PurchaseHistoryData());
      });
  return history;
}

const Register<CommerceMethods> registered;

}  // namespace vexmo::backend
