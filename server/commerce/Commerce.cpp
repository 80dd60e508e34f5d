/*
 * Runs the game's shop: shows each player what is for sale, takes payment, hands out products,
 * opens bundles and takes products back for a price. A purchase goes through Charge, which checks
 * it against the catalogue, takes the money and records it, and then through Give or Open, which
 * fill the wallet or the inventory. The database holds all that differs between players, while the
 * catalogue stays as it was loaded. Answers read wallets and inventory last, so that they show
 * what the request has changed.
 */
#include <algorithm>
#include <random>

#include "connector/records/Purchases.h"
#include "engine/core/Numbers.h"
#include "server/accounts/Accounts.h"
#include "server/commerce/Belongings.h"
#include "server/core/Limits.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr int Bundle = 7, ClientDefined = 4;  // what one of the second kind does is up to the game
constexpr int Coin = 1;
// Bundles are opened one by one, each with its own draws and database writes, so far fewer of them
// fit into one request.
constexpr int MostAtOnce = 100'000, MostBundlesAtOnce = 100;
constexpr const char* ProductGroup = "default";  // there is no other

template <class T>
bool Contains(const std::vector<T>& all, const T& wanted) {
  return std::find(all.begin(), all.end(), wanted) != all.end();
}

// An offer whose version is "weekly" is a new campaign every Monday, which ends with the week.
CommerceProductOffer AsItRuns(CommerceProductOffer offer, int64_t now) {
  // The epoch began on a Thursday, so the first Monday came four days later. On day 20, (20 - 4) /
  // 7 = 2 full weeks have gone since: the key gets a 2 at its end, and the offer ends on day 4 + 3
  // * 7 = 25, again a Monday. With the number in its key each week has its own rows in
  // taken_offers, so what a player took last week doesn't count in this one.
  constexpr int64_t day = 24 * 3600 * 1000, week = 7 * day, firstMonday = 4 * day;
  if (!offer.campaignKey.value_or("").ends_with(":weekly")) return offer;
  const int64_t weeks = (now - firstMonday) / week;
  *offer.campaignKey += std::to_string(weeks);
  offer.offerEnds = firstMonday + (weeks + 1) * week;
  return offer;
}

// Sells what is in the catalogue, whatever the request says of the product beside its name.
class Shop {
 public:
  explicit Shop(CommerceDetails catalogue) : _catalogue(std::move(catalogue)) {}

  // Changes a copy, since availableItems becomes what is left for this one player. AsItRuns has to
  // come before Left, which counts by the key with the week's number in it.
  CommerceDetails CatalogueFor(Call& call) const {
    CommerceDetails details = _catalogue;
    for (CommerceProductOffer& offer : *details.offers) {
      offer = AsItRuns(offer, call.now);
      offer.availableItems = Left(call, offer);
    }
    return details;
  }

  CommerceListProductsResponse ProductsOf(const OptionalText& group) const {
    if (!group.value_or("").empty() && *group != ProductGroup)
      throw ServerError(ServerError::EntityNotFound, "there is no group of products " + *group);
    CommerceListProductsResponse list;
    list.groupName = ProductGroup;
    list.products = _catalogue.products;
    return list;
  }

  // Product, count and price are checked before anything changes. The caller still has to hand out
  // the goods, with Give or Open.
  template <class R>
  const CommerceProduct& Charge(const R& request, int count, Call& call) const {
    const CommerceProduct& product = Find(request.product.name);
    // A currency that can't be read becomes 0, and is refused below unless the product has a price
    // in currency 0.
    const int currency = ParseInteger(request.currency).value_or(0);
    const auto& prices = product.prices.Items();
    const auto price = std::find_if(prices.begin(), prices.end(),
                                    [&](const CommercePrice& each) { return each.currency == currency; });
    if (count < 1 || count > (product.IsBundle() ? MostBundlesAtOnce : MostAtOnce) || price == prices.end())
      throw InvalidRequest(fmt::format("{} of {} aren't sold for currency {}", count, product.name, currency));
    // HasBought looks into the table that is written further down, so it has to be asked before
    // that.
    if (product.IsOneTimePurchase() && (count > 1 || HasBought(call, product)))
      throw InvalidRequest(product.name + " is sold once");
    // A player who was shown 80 for what now costs 100 is refused instead of charged more. One who
    // was shown 120 pays the catalogue's 100.
    for (const CommercePrice& shown : request.product.prices.Items())
      if (shown.currency == currency && shown.amount < price->amount)
        throw InvalidRequest(fmt::format("{} costs {} by now", product.name, price->amount));
    ChangeBalance(call, call.userId, currency, -price->amount * count);
    TakeFromOffer(product, request.campaignKey, count, call);
    call.database.Run(
        "insert into purchases values (?, ?, ?) on conflict (user, product) do update set count = count + "
        "excluded.count",
        call.userId, product.name, count);
    return product;
  }

  // Three of a product with a walletAmount of 50 add 150 to the wallet and nothing to the
  // inventory. A ClientDefined product without a walletAmount changes nothing here. Anything else
  // goes into the inventory as it is, so a bundle found in a bundle stays closed.
  void Give(const CommerceProduct& product, int count, Call& call) const {
    if (product.walletAmount)
      ChangeBalance(call, call.userId, product.walletAmount->currency, product.walletAmount->amount * count);
    else if (product.type != ClientDefined)
      ChangeInventory(call, call.userId, product.name, count);
  }

  // Gives the products as it draws them; the result just tells which they were. Taking the bundle
  // itself, or its price, from the player is up to the caller.
  std::vector<ItemWithProduct> Open(const CommerceProduct& bundle, const std::vector<std::string>& unwanted,
                                    Call& call) const {
    if (!bundle.bundleConfig) throw InvalidRequest(bundle.name + " is no bundle");
    const auto& [picks, allowsDuplicates, all] = *bundle.bundleConfig;
    std::vector<CommerceBundleConfigEntry> entries = all.Items();
    std::erase_if(entries, [&](const auto& entry) { return Contains(unwanted, entry.productName); });
    if (entries.empty()) throw InvalidRequest("nothing in " + bundle.name + " is wanted");

    std::random_device chance;
    std::vector<ItemWithProduct> awarded;
    // With three picks, two entries and no duplicates this ends after two. The distribution
    // includes both of its bounds, hence the - 1.
    for (int i = 0; i < picks && !entries.empty(); ++i) {
      const auto picked =
          entries.begin() + std::uniform_int_distribution<std::ptrdiff_t>(0, std::ssize(entries) - 1)(chance);
      const CommerceProduct& product = Find(picked->productName);
      Give(product, picked->amount, call);
      awarded.push_back({product, picked->amount, bundle});
      // This comes last, because it makes picked invalid and the amount is still needed above.
      if (!allowsDuplicates) entries.erase(picked);
    }
    return awarded;
  }

  const CommerceProduct& Find(const std::string& name) const {
    const CommerceProduct* product = _catalogue.GetProduct(name);
    if (!product) throw ServerError(ServerError::EntityNotFound, "there is no product " + name);
    return *product;
  }

 private:
  static int Taken(Call& call, const CommerceProductOffer& offer) {
    return call.database
        .Value<int>("select count from taken_offers where user = ? and campaign = ?", call.userId, offer.campaignKey)
        .value_or(0);
  }

  // For this player; a limited supply is shared by all.
  static int Left(Call& call, const CommerceProductOffer& offer) {
    // Say 5 are available to each player and this one took 2, while all players together took 98
    // of a supply of 100: the smaller of 3 and 2 is left. A sum over no rows is null, which
    // coalesce turns into 0.
    int left = offer.availableItems - Taken(call, offer);
    if (offer.HasLimitedSupply())
      left = std::min(
          left, offer.limitedSupply -
                    *call.database.Value<int>("select coalesce(sum(count), 0) from taken_offers where campaign = ?",
                                              offer.campaignKey));
    return std::max(left, 0);
  }

  // Give writes nothing to this table, so a product awarded from a bundle doesn't count as bought.
  static bool HasBought(Call& call, const CommerceProduct& product) {
    return call.database.Value<int>("select 1 from purchases where user = ? and product = ?", call.userId, product.name)
        .has_value();
  }

  // A client that names a campaign has shown its terms to the player.
  void TakeFromOffer(const CommerceProduct& product, const OptionalText& campaignKey, int count, Call& call) const {
    // The offer is looked up even if the client names no campaign, so its limits hold for every
    // purchase of the product. A key from last week, with a 2 at its end where it is 3 by now, no
    // longer matches. An offerEnds of 0 means that there is no end.
    const CommerceProductOffer* listed = _catalogue.GetOfferForProduct(product.name);
    const auto offer = listed ? std::optional(AsItRuns(*listed, call.now)) : std::nullopt;
    if (!offer && !campaignKey) return;
    if (!offer || (campaignKey && campaignKey != offer->campaignKey) || count > Left(call, *offer) ||
        (offer->offerEnds > 0 && call.now >= offer->offerEnds))
      throw ServerError(ServerError::EntityNotFound, "the offer of " + product.name + " is over");
    // The row is replaced, so the new count has to include what was taken before: 2 and 1 more
    // make 3.
    call.database.Run("insert or replace into taken_offers values (?, ?, ?)", call.userId, offer->campaignKey,
                      Taken(call, *offer) + count);
  }

  CommerceDetails _catalogue;
};

template <class Answer>
Answer WithBelongings(Call& call, const std::vector<int>& currencies) {
  Answer answer;
  answer.newBalances = WalletsOf(call, call.userId, currencies);
  answer.newInventory = InventoryOf(call, call.userId);
  return answer;
}

// The currencies come by value, as those of awarded deposits are added to them. Otherwise the
// client wouldn't learn of these new balances.
CommerceConsumeBundleResponse TellOfBundle(std::vector<ItemWithProduct> awarded, std::vector<int> currencies,
                                           Call& call) {
  for (const ItemWithProduct& item : awarded)
    if (const auto& deposit = item.product->walletAmount; deposit && !Contains(currencies, deposit->currency))
      currencies.push_back(deposit->currency);
  auto answer = WithBelongings<CommerceConsumeBundleResponse>(call, currencies);
  answer.awardedProducts = std::move(awarded);
  return answer;
}

// Whether the player had so many. What they are worth comes back in the wished currency, which then is among
// those `paid`.
bool Consume(const Shop& shop, const RequestConsumeProduct& request, std::vector<int>& paid, Call& call) {
  // An unknown product throws instead of returning false, so it ends a whole batch, while too few
  // of a known one is noted as a failure.
  const CommerceProduct& product = shop.Find(request.productName);
  // Counts below 1 have to stop here, since the minus sign would turn them into a gift.
  if (request.numberOfProducts < 1 || !ChangeInventory(call, call.userId, product.name, -request.numberOfProducts))
    return false;
  // Two with a sell price of 30 bring 60. Without a price in the wished currency the product is
  // used up for nothing, and `paid` stays as it was.
  for (const auto& [currency, amount] : product.sellPrices.Items()) {
    if (currency != request.currency) continue;
    ChangeBalance(call, call.userId, currency, amount * request.numberOfProducts);
    if (!Contains(paid, currency)) paid.push_back(currency);
  }
  return true;
}

// The source is the player's own when it is an account of this device: the device could log in to it.
CommerceWallet SyncWallets(const SyncWalletsRequest& request, Call& call) {
  // A request without a source has 0 here, which gets no further unless the device has such an
  // account. All checks come before MoveBalances, which empties the source.
  const int64_t source = request.syncSourceUserId.value_or(0);
  if (source == call.userId || !Contains(AccountsOf(call, request.deviceId.value_or("")), source))
    throw InvalidRequest("wallets come from another account of this device");
  RefuseBanned(call, source);
  MoveBalances(call, source, call.userId);
  return WalletsOf(call, call.userId, {Coin}).front();
}

const Area commerce([](Handlers& handlers) {
  handlers.Table("purchases (user integer, product text, count integer, primary key (user, product))");
  handlers.Table("taken_offers (user integer, campaign text, count integer, primary key (user, campaign))");
  const Shop shop(handlers.Setting("catalogue", handlers.DataFile<CommerceDetails>("catalogue.json")));

  handlers.Answer<RequestCommerceDetails>(
      [shop](const RequestCommerceDetails&, Call& call) { return shop.CatalogueFor(call); });
  handlers.Answer<RequestCacheableListProducts>([shop](const RequestCacheableListProducts& request, Call&) {
    return shop.ProductsOf(request.productListGroupName);
  });
  handlers.Answer<RequestCacheableCommerceDetails>([shop](const RequestCacheableCommerceDetails& request, Call& call) {
    CachableCommerceDetails details;
    // Only the products go through UnlessCached. The offers depend on the player and the time, so
    // they are worked out for each request.
    details.products = std::make_shared<CommerceListProductsResponse>(UnlessCached(
        shop.ProductsOf(request.productListGroupName),
        request.productListCacheEntry.value_or(CacheableRequest<CommerceListProductsResponse>()), call.userId));
    details.offers = std::make_shared<CommerceListOfferProductsResponse>();
    details.offers->offers = shop.CatalogueFor(call).offers;
    return details;
  });

  handlers.Answer<SyncWalletsRequest>(SyncWallets);
  handlers.Answer<RequestGetBalance>([](const RequestGetBalance& request, Call& call) {
    return WalletsOf(call, call.userId, {ParseInteger(request.currency).value_or(0)}).front();
  });
  handlers.Answer<RequestGetMultipleBalances>([](const RequestGetMultipleBalances& request, Call& call) {
    GetMultipleBalancesResponse answer;
    answer.wallet = WalletsOf(call, call.userId, request.currencies.Items());
    answer.inventory = InventoryOf(call, call.userId);
    return answer;
  });
  handlers.Answer<RequestPurchaseHistory>([](const RequestPurchaseHistory&, Call& call) {
    PurchaseHistory history;
    history.IsOrganicUser = true;
    history.HistoricPurchases.emplace();
    // An upsert keeps the rowid of its row, so the products come in the order of their first
    // purchase.
    for (const auto& [name, count] : call.database.Rows<std::string, int>(
             "select product, count from purchases where user = ? order by rowid", call.userId))
      history.HistoricPurchases->push_back({name, count});
    return history;
  });

  handlers.Answer<RequestPurchase2>([shop](const RequestPurchase2& request, Call& call) {
    const int count = request.numberOfProducts;
    const CommerceProduct& product = shop.Charge(request, count, call);
    // Bundles bought this way are opened at once and don't enter the inventory themselves. The
    // answer doesn't list what was in them.
    if (product.type == Bundle)
      for (int i = 0; i < count; ++i) shop.Open(product, {}, call);
    else
      shop.Give(product, count, call);
    Purchase2Response answer;
    answer.wallets = WalletsOf(call, call.userId, request.currencies.Items());
    answer.user.emplace().userId = call.userId;
    answer.user->inventory = InventoryOf(call, call.userId);
    return answer;
  });
  handlers.Answer<RequestPurchaseAndConsumeBundleProduct>(
      [shop](const RequestPurchaseAndConsumeBundleProduct& request, Call& call) {
        const int count =
            request.numberOfProducts == 0 ? 1 : request.numberOfProducts;  // the plain form of the request names none
        const CommerceProduct& bundle = shop.Charge(request, count, call);
        std::vector<ItemWithProduct> awarded;
        // Each bundle is drawn on its own, so two of them can hold the same product even where one
        // allows no duplicates.
        for (int i = 0; i < count; ++i)
          for (auto& item : shop.Open(bundle, request.productBlacklist.value_or(std::vector<std::string>()), call))
            awarded.push_back(std::move(item));
        return TellOfBundle(std::move(awarded), request.currencies.Items(), call);
      });

  handlers.Answer<RequestConsumeProduct>([shop](const RequestConsumeProduct& request, Call& call) {
    std::vector<int> paid;
    if (!Consume(shop, request, paid, call))
      throw ServerError(ServerError::EntityNotFound, "the player has too few of " + request.productName);
    return WithBelongings<WalletAndInventoryUpdateResponse>(call, paid);
  });
  handlers.Answer<RequestConsumeProductBatch>([shop](const RequestConsumeProductBatch& request, Call& call) {
    std::vector<std::string> failed;
    std::vector<int> paid;
    // One that fails doesn't stop the rest. The balances are read once, after all of them.
    for (const RequestConsumeProduct& each : request.commerceRequests)
      if (!Consume(shop, each, paid, call)) failed.push_back(each.productName);
    auto answer = WithBelongings<CommerceConsumeProductBatchResponse>(call, paid);
    answer.unsuccessfulCommerceRequests = failed;
    return answer;
  });
  handlers.Answer<RequestConsumeBundleProduct>([shop](const RequestConsumeBundleProduct& request, Call& call) {
    const CommerceProduct& bundle = shop.Find(request.productName);
    if (!ChangeInventory(call, call.userId, bundle.name, -1))
      throw ServerError(ServerError::EntityNotFound, "the player has no " + bundle.name);
    return TellOfBundle(shop.Open(bundle, request.productBlacklist.value_or(std::vector<std::string>()), call), {},
                        call);
  });
});

}  // namespace
}  // namespace vexmo::server
