/*
 * Buys the server's products with currencies of the game, which is also how a balance is granted
 * or spent. Grant and Spend pick a product from the currency table and go through Buy;
 * PurchaseProduct serves the shop, allows one purchase at a time and remembers it in _purchase.
 * Both ways meet in RequestPurchase, which sends the request. For PurchaseProduct the answer leads
 * on to SucceedPurchase or FailPurchase, which clear _purchase. Init must run first, since it
 * registers the currencies that a purchase is paid with.
 */
#include "economy/currency/CurrencyMethods.h"

#include "backend/Vantor.h"
#include "backend/commerce/CommerceMethods.h"
#include "backend/settings/CommonMethods.h"
#include "economy/currency/Currency.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/shop/Catalogue.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/Localisation.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::economy {

using backend::CurrencyId;
using backend::ProductData;
using tracking::Tracking;

namespace {

constexpr double PatienceWithServer = 3, PatienceWithAnswer = 10;  // seconds

backend::SettingsPersistedData& Settings() {
  return Assets::Named<backend::CommonMethods>("CommonMethods").SettingsData();
}

// Here and not in the shop, which may have been closed by then.
void TellOfRefusal() { ui::ShowNotice(services::Localisation::Text("ERROR_OOPS_MESS")); }

void TrackBoughtTickets(const ProductData& product, int64_t tickets) {
  Tracking::TrackTicketsReceived(CurrentViewTag(), product.Name, tickets, false, "store_purchase");
}

// Needs a deposit and a price, which AnnouncePurchase checks. Two of a product that gives 100
// coins for 3 tickets are reported as 200 received and 6 spent.
void TrackExchange(const ProductData& product, int64_t productAmount) {
  using tracking::TrackingApiHelper;
  const auto unit = [](const backend::PriceData& price) {
    return TrackingApiHelper::ToBiCase(CurrencyManager::GetCurrencyStringFromCurrencyId(price.CurrencyId));
  };
  const backend::PriceData &received = *product.WalletData, &spent = product.Prices.front();
  tracking::TrackingApi::Trackeconomy_engagement(
      "", TrackingApiHelper::GetBiEconomyReason(product.Name), std::to_string(productAmount * received.Amount),
      unit(received), std::to_string(productAmount * spent.Amount), unit(spent), Random::Guid());
}

}  // namespace

CurrencyMethods& CurrencyMethods::Instance() { return Assets::Named<CurrencyMethods>("CurrencyMethods"); }

backend::CommerceMethods& CurrencyMethods::GetCommerceMethods() const {
  return Assets::Named<backend::CommerceMethods>("CommerceMethods");
}

backend::InventoryPersistedData& CurrencyMethods::GetInventoryData() const {
  return GetCommerceMethods().InventoryData();
}

void CurrencyMethods::Init(const backend::VantorMethodsParams& params) {
  VantorMethods::Init(params);
  // The wrapper is looked up when the wallet changes, not now: the currencies are added further
  // down, and more may follow with the settings.
  for (const auto& wallet : GetCommerceMethods().GetAllPersistedWalletData())
    wallet->OnUpdated.Add({this, [this, id = wallet->GetCurrencyId()](const backend::WalletData&) {
                             if (CurrencyWrapper* currency = GetCurrency(id)) currency->TriggerCurrencyRefreshed();
                           }});
  Settings().OnUpdated.Add({this, [this](const backend::SettingsData&) { OnSettingsReceived(); }});
  GetCommerceMethods().OnCommerceDataFirstInitialized.Add({this, &CurrencyMethods::TellOfStore});
  GetCommerceMethods().OnProduct2Purchased.Add({this, [this](const Product&) { RefreshCurrencies(); }});
  GetInventoryData().OnUpdated.Add({this, [this](const backend::InventoryData&) { RefreshCurrencies(); }});
  // Added without waiting for the settings, so that Grant and Spend find a currency to pay with
  // from the start.
  for (const Currency& currency : Currency::All()) AddCurrency(currency.Id, CurrencyKind::Wallet);
  for (const CurrencyId id : {CurrencyId::CustomCurrency1, CurrencyId::CustomCurrency2})
    AddCurrency(id, CurrencyKind::Wallet);
}

// A purchase that the logout dropped is never answered.
void CurrencyMethods::OnLogout(bool) {
  _purchase.reset();
  // This clears the blocks too, one of which the dropped purchase may have set.
  if (CurrencyManager::HasInstance()) CurrencyManager::Instance()->OnLogout();
}

void CurrencyMethods::AddCurrency(CurrencyId currencyId, CurrencyKind type) {
  // A currency that is already there keeps its wrapper and its kind, so the settings can add to
  // those of Init but not change them.
  _currencies.try_emplace(currencyId, *this, CurrencyConfig{currencyId, type});
}

void CurrencyMethods::OnSettingsReceived() {
  const auto config = Settings().GetClientProperty(StoreConfig::key, StoreConfig());
  for (const CurrencyConfig& currency : config.currencies) AddCurrency(currency.CurrencyId, currency.CurrencyType);
  _storeLayout = config.StoreLayout;
  TellOfStore();
}

// Runs when the settings arrive and when the commerce data first does. Whichever is first, nothing
// is published until a layout is there, and the settings call again after setting it.
void CurrencyMethods::TellOfStore() {
  if (_storeLayout) services::Broadcaster::Publish(StoreLoadedMessage());
}

void CurrencyMethods::RefreshCurrencies() {
  for (auto& [id, currency] : _currencies) currency.TriggerCurrencyRefreshed();
}

void CurrencyMethods::SetCallbacksEnabled(bool enabled) {
  if (!std::exchange(_callbacksEnabled, enabled) && enabled) RefreshCurrencies();
}

// The type must have a row in the table, as the result of Find is dereferenced. The amount is
// positive for Grant and Spend alike, since the product decides the direction, and the reason is
// dropped for tickets, where TellsReason is false.
CurrencyMethods::Purchase CurrencyMethods::Grant(CurrencyType type, int amount, const Text& reason,
                                                 const Text& requestId) {
  const Currency& currency = *Currency::Find(type);
  return Buy(currency.GrantProduct, amount, currency.TellsReason ? reason : std::nullopt, requestId);
}

CurrencyMethods::Purchase CurrencyMethods::Spend(CurrencyType type, int amount, const Text& reason,
                                                 const Text& requestId) {
  const Currency& currency = *Currency::Find(type);
  return Buy(currency.SpendProduct, amount, currency.TellsReason ? reason : std::nullopt, requestId);
}

CurrencyMethods::Purchase CurrencyMethods::Buy(std::string_view productName, int amount, const Text& reason,
                                               const Text& requestId) {
  if (const Product* product = GetProductData(productName))
    return PurchaseInGameProduct(*product, amount, false, reason, requestId);
  const std::runtime_error missing("Could not find product with name " + std::string(productName));
  Log::Error(missing.what());
  // Rejected, not thrown, so that callers meet a missing product the same way as a refusal by the
  // server.
  return Purchase::Rejected(missing);
}

CurrencyMethods::Purchase CurrencyMethods::PurchaseInGameProduct(const Product& product, int productAmount,
                                                                 bool freeIfPossible, const Text& reason,
                                                                 const Text& requestId) {
  return RequestPurchase(product, GetCurrencyForProduct(product, freeIfPossible), productAmount, reason, requestId);
}

CurrencyMethods::Purchase CurrencyMethods::RequestPurchase(const Product& product, const CurrencyWrapper* currency,
                                                           int amount, const Text& reason, const Text& requestId) {
  // Null when the product has no price or its currency has no wrapper: nothing is sent.
  if (!currency)
    return Purchase::Rejected(std::invalid_argument(product.Name + " has no price in a currency of the game"));
  backend::CommerceMethods& commerce = GetCommerceMethods();
  const Purchase purchase =
      commerce.RequestPurchaseProduct2({.Product = product,
                                        .CurrencyId = currency->CurrencyId(),
                                        .AmountToPurchase = amount,
                                        .TrackVars = connector::TrackVars().Add("failReason", reason),
                                        .RequestId = requestId},
                                       true);
  // What is refused was asked for on a wrong balance, perhaps.
  purchase.Catch(this, [&commerce, id = currency->CurrencyId()](const std::exception&) {
    // Should this request fail too, the empty handler lets it pass, and the purchase's own error
    // stands.
    commerce.RequestGetBalance(id).OnSettled([](const std::exception_ptr&) {});
  });
  return purchase;
}

// False without a purchase under way. Five seconds after the start it is late if the queue awaits
// no answer, but not if it does, as 10 seconds apply then instead of 3.
bool CurrencyMethods::IsPurchaseLate() const {
  const bool isOnItsWay = backend::Vantor::Instance()->QueueExecutor().AwaitsAnswer();
  return _purchase && Clock::WatchedTime() - _purchase->since > (isOnItsWay ? PatienceWithAnswer : PatienceWithServer);
}

// Answers whether the purchase has begun, not whether it succeeds; that comes later through
// SucceedPurchase or FailPurchase. What Grant and Spend send does not count as the one purchase
// allowed at a time.
bool CurrencyMethods::PurchaseProduct(const Product& product, const CurrencyWrapper* currency, int productAmount) {
  if (_purchase || productAmount < 1) {
    Log::Error(_purchase ? "Cannot start purchase while processing another purchase"
                         : "Product amounts less than 1 are not allowed.");
    return false;
  }
  // Before the request, which may fail at once.
  CurrencyManager::Instance()->SetBlockProductCurrencyUpdate(true, product);
  Tracking::TrackPurchaseFlowStarted(product.Name, "Ok");
  // Set after a request that failed at once, it would stay and turn away later purchases.
  _purchase = {product.ProductId, Clock::WatchedTime()};
  const Purchase purchase = RequestPurchase(product, currency, productAmount, {}, {});
  // The price has left its wallet by now, so that counter is told at once, while a bought currency
  // stays blocked until its icons land.
  if (const Currency* paid = currency ? Currency::Find(currency->CurrencyId()) : nullptr)
    CurrencyManager::Instance()->TryBroadcastBalanceUpdated(paid->Type);
  // The product is copied into the handler, since the caller's reference may be gone when the
  // answer comes.
  purchase.Catch(this, [this, product](const std::exception& error) { FailPurchase(product, error); })
      .Then(this, [this, productAmount](const Product& bought) { SucceedPurchase(bought, productAmount); });
  return true;
}

void CurrencyMethods::SucceedPurchase(const Product& product, int productAmount) {
  // Cleared before the listeners are told, so that one of them can start the next purchase.
  _purchase.reset();
  Catalogue::CountSale(product.Name, productAmount);
  AnnouncePurchase(product, productAmount);
  if (product.Type == backend::ProductType::OneTime)  // a look, which nothing on the page shows
    ui::ShowNotice(services::Localisation::Text("shop_look_bought"));
}

// A bundle flies its currencies one after the other, a single deposit flies alone, and a product
// with neither is just announced and tracked.
void CurrencyMethods::AnnouncePurchase(const Product& product, int productAmount) {
  CurrencyManager& manager = *CurrencyManager::Instance();
  const auto& deposit = product.WalletData;
  if (product.HasBundleData()) {
    const auto contents = manager.GetCurrencyTypesFromBundleProductData(product);
    manager.AnimateBundleToLatestRegisteredTargets(
        contents, {}, {&manager, [&manager, product] { manager.SetBlockProductCurrencyUpdate(false, product); }});
    const auto tickets = std::ranges::find(contents, CurrencyType::Tickets, &CurrencyAmount::Type);
    if (tickets != contents.end()) TrackBoughtTickets(product, tickets->Amount);
  } else if (deposit) {
    // The flight releases the counter.
    manager.AnimateToLatestRegisteredTarget(manager.GetCurrencyTypeFromProductData(product),
                                            NarrowAmount(deposit->Amount * productAmount));
    if (deposit->CurrencyId == CurrencyId::Stamp) TrackBoughtTickets(product, deposit->Amount);
    // With several prices it is not known here which one was paid, so no exchange is reported.
    if (product.Prices.size() == 1) TrackExchange(product, productAmount);
  }
  OnPurchaseSuccess(product);
  Tracking::TrackPurchaseFlowSuccess(product.Name, deposit ? Text(std::to_string(deposit->Amount)) : std::nullopt);
}

void CurrencyMethods::FailPurchase(const Product& product, const std::exception& error) {
  // Lifts the block without a broadcast, as a failed purchase added nothing to show.
  CurrencyManager::Instance()->SetBlockProductCurrencyUpdate(false, product);
  _purchase.reset();
  Log::Information("Purchase of {} failed: {}", product.Name, error.what());
  Tracking::TrackPurchaseFlowFailed(product.Name, error.what());
  TellOfRefusal();
  GetCommerceMethods().FetchServerData();  // it may be dearer, or sold out
  OnPurchaseFail(product, error);
}

std::optional<CurrencyId> CurrencyMethods::GetCurrencyIdForProduct(const Product& product, bool freeIfPossible) {
  if (product.Prices.empty()) return std::nullopt;
  // Prices of 50 coins and 0 tickets give tickets if freeIfPossible is set, else coins, the first.
  // Without a price of 0 the first counts in both cases.
  const auto free = std::ranges::find(product.Prices, 0, &backend::PriceData::Amount);
  return freeIfPossible && free != product.Prices.end() ? free->CurrencyId : product.Prices.front().CurrencyId;
}

CurrencyWrapper* CurrencyMethods::GetCurrencyForProduct(const Product& product, bool freeIfPossible) {
  const auto id = GetCurrencyIdForProduct(product, freeIfPossible);
  return id ? GetCurrency(*id) : nullptr;
}

CurrencyWrapper* CurrencyMethods::GetCurrency(CurrencyId currencyId) {
  const auto found = _currencies.find(currencyId);
  return found == _currencies.end() ? nullptr : &found->second;
}

const ProductData* CurrencyMethods::GetProductData(std::string_view productName) const {
  return GetCommerceMethods().CommerceData().GetProduct(productName);
}

backend::WalletPersistedData* CurrencyMethods::GetWallet(CurrencyId currencyId) const {
  return GetCommerceMethods().GetPersistedWalletData(currencyId);
}

// Goes through the inventory and not the names, so a name given twice counts once. Quantities are
// added up: 2 of one and 3 of another give 5.
int CurrencyMethods::GetProductsOwned(const std::vector<std::string>& productNames) const {
  int owned = 0;
  for (const auto& [name, quantity] : GetInventoryData().GetItems())
    if (std::ranges::count(productNames, name) > 0) owned += quantity;
  return owned;
}

void CurrencyMethods::AddLocallyToInventory(const Product& product, int amount) {
  connector::Item item;
  item.name = product.Name;
  GetInventoryData().Add(item, amount);
}

const Register<CurrencyMethods> registered;

}  // namespace vexmo::economy
