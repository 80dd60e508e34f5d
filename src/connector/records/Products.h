/*
 * Describes what is on sale: products with their prices and bundles, awards, and offers that cover
 * products by name. The catalogue comes either whole, as CommerceDetails, or in parts, as
 * CachableCommerceDetails. For the parts, ExtraCache first settles the product list with the
 * cache, and ToCommerceDetails then builds the whole, so that lookups are written once. Those
 * lookups return pointers into the lists of the CommerceDetails, which has to outlive them.
 */
#pragma once

#include "connector/Cacheable.h"
#include "engine/core/DateTime.h"

namespace vexmo::connector {

class CorvelCache;

struct CommercePrice {
  // A number here, whereas the requests below name their currency as text.
  int currency = 0;
  int64_t amount = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("currency", &CommercePrice::currency), Field("amount", &CommercePrice::amount));
  }
};

// One product that a bundle can contain. It refers to the product by name, which
// HasBundleForProduct compares with CommerceProduct::name and not with the foreign id.
struct CommerceBundleConfigEntry {
  std::string productName;
  int amount = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("productName", &CommerceBundleConfigEntry::productName),
                      Field("amount", &CommerceBundleConfigEntry::amount));
  }
};

struct CommerceBundleConfig {
  // How many of bundleEntries are picked, so it need not equal the length of that list.
  int numberOfEntriesToPick = 0;
  bool allowDuplicates = false;
  SingleOrArray<CommerceBundleConfigEntry> bundleEntries;

  static constexpr auto Fields() {
    using R = CommerceBundleConfig;
    return FieldTable(Field("numberOfEntriesToPick", &R::numberOfEntriesToPick),
                      Field("allowDuplicates", &R::allowDuplicates), Field("bundleEntries", &R::bundleEntries));
  }
};

struct CommerceProduct : Response {
  int64_t productId = 0;
  int applicationId = 0;
  // Only the value 1 is given a meaning here, by IsOneTimePurchase.
  int type = 0;
  SingleOrArray<CommercePrice> prices;
  SingleOrArray<CommercePrice> sellPrices;
  std::string name;
  OptionalText foreignId;                     // its name in the device's store
  std::optional<CommercePrice> walletAmount;  // what the buyer's wallet gains
  OptionalText config;                        // JSON
  std::optional<CommerceBundleConfig> bundleConfig;

  // Having a bundleConfig is what makes a bundle; type plays no part. A bundle described only in
  // config, as a BundleConfig, is not seen by this.
  bool IsBundle() const { return bundleConfig.has_value(); }
  bool HasAmount() const { return walletAmount.has_value(); }
  // Needs HasAmount, as value() throws when walletAmount is unset. The currency is dropped, so
  // read walletAmount itself where it matters.
  int64_t Amount() const { return walletAmount.value().amount; }
  // Absent and empty both mean that there is no foreign id. The same goes for HasConfig.
  bool HasForeignId() const { return !foreignId.value_or("").empty(); }
  bool IsOneTimePurchase() const { return type == 1; }
  bool HasConfig() const { return !config.value_or("").empty(); }
  // Reads the JSON in config as a T, for instance GetConfig<BundleConfig>(). An absent config is
  // passed on as empty text, so ask HasConfig first.
  template <class T>
  T GetConfig() const {
    return FromText<T>(config.value_or(""), name);
  }

  static constexpr auto Fields() {
    using R = CommerceProduct;
    return ExtendFields<Response>(Field("productId", &R::productId), Field("applicationId", &R::applicationId),
                                  Field("type", &R::type), Field("prices", &R::prices),
                                  Field("sellPrices", &R::sellPrices), Field("name", &R::name),
                                  Field("foreignId", &R::foreignId), Field("walletAmount", &R::walletAmount),
                                  Field("config", &R::config), Field("bundleConfig", &R::bundleConfig));
  }
};

struct CommerceAward {
  std::string awardId;
  // Optional, so an award without a price differs from one with an amount of 0.
  std::optional<CommercePrice> awardPrice;
  std::string name;

  static constexpr auto Fields() {
    return FieldTable(Field("awardId", &CommerceAward::awardId), Field("awardPrice", &CommerceAward::awardPrice),
                      Field("name", &CommerceAward::name));
  }
};

// An offer on one or more products, tied to them by name. The defaults are 0 and not -1, so an
// offer built by hand has an end date, at the epoch, and a limited supply until both are set.
struct CommerceProductOffer {
  OptionalText campaignKey;  // its name, then ":" and a version
  SingleOrArray<std::string> productNames;
  int availableItems = 0;
  int64_t offerEnds = 0;  // -1 for never
  int limitedSupply = 0;  // -1 for as many as there are buyers
  OptionalText config;

  // Unset when the key is absent or empty, which makes it the one to call when an offer may have
  // no campaign.
  OptionalText CampaignName() const;
  // Needs a campaignKey, as it reads the key without testing for it.
  std::string GetCampaignKeyNoVersion() const;
  // Looks at availableItems alone and knows nothing of limitedSupply, so ask HasLimitedSupply as
  // well where the difference matters.
  bool HasAvailableItems() const { return availableItems > 0; }
  // Only -1 means unlimited; a supply of 0 is still a limited one.
  bool HasLimitedSupply() const { return limitedSupply != -1; }
  bool HasEndDate() const { return offerEnds != -1; }
  // Compares with the product's name exactly. An offer is not found by a foreign id, so look the
  // product up first and pass its name.
  bool HasOfferForProduct(std::string_view productName) const;
  DateTime GetEndDate() const;  // on the player's clock
  std::string ToString() const;

  static constexpr auto Fields() {
    using R = CommerceProductOffer;
    return FieldTable(Field("campaignKey", &R::campaignKey), Field("productNames", &R::productNames),
                      Field("availableItems", &R::availableItems), Field("offerEnds", &R::offerEnds),
                      Field("limitedSupply", &R::limitedSupply), Field("config", &R::config));
  }
};

// Everything on sale.
struct CommerceDetails : CachedResponse {
  // GetProduct and the offer lookups point into these lists, so replacing or changing a list makes
  // earlier results unusable.
  SingleOrArray<CommerceProduct> products;
  SingleOrArray<CommerceAward> awards;
  SingleOrArray<CommerceProductOffer> offers;

  // A constant: there is one catalogue, and a newer one has the same identity as the older.
  std::string CacheIdentifier() const { return "commerceDetails"; }
  // An absent list and an empty one both give false.
  bool HasProducts() const { return !products.Items().empty(); }
  bool HasOffers() const { return !offers.Items().empty(); }
  // Null when nothing matches. If one product's name equals another's foreign id, the one earlier
  // in the list is returned.
  const CommerceProduct* GetProduct(std::string_view name) const;  // or by its foreign id
  bool HasBundleForProduct(const CommerceProduct& commerceProduct) const;
  // Runs the whole search, so code that needs the offer itself does better to call
  // GetOfferForProduct once and test for null.
  bool HasOfferForProduct(std::string_view name) const { return GetOfferForProduct(name) != nullptr; }
  const CommerceProductOffer* GetOfferForProduct(std::string_view name) const;
  // Takes the key with its version, as it stands in campaignKey, and not the result of
  // CampaignName.
  const CommerceProductOffer* GetOfferWithCampainKey(std::string_view campaignKey) const;
  // True as soon as one offer has an end date, even one that has passed, because nothing here
  // compares it with the current time.
  bool HasTimeLimitedOffer() const { return GetFurthestOfferEndDate().has_value(); }
  // The latest end among the offers that have one, and unset if none has. Offers that never end
  // are skipped and don't make the result endless.
  std::optional<DateTime> GetFurthestOfferEndDate() const;

  static constexpr auto Fields() {
    return ExtendFields<CachedResponse>(Field("products", &CommerceDetails::products),
                                        Field("awards", &CommerceDetails::awards),
                                        Field("offers", &CommerceDetails::offers));
  }
};

struct CommerceListProductsResponse : CachedResponse {
  std::string groupName;
  SingleOrArray<CommerceProduct> products;

  // Each group of products has an identity of its own, so lists of different groups don't stand in
  // for each other.
  std::string CacheIdentifier() const { return groupName; }

  static constexpr auto Fields() {
    return ExtendFields<CachedResponse>(Field("groupName", &CommerceListProductsResponse::groupName),
                                        Field("products", &CommerceListProductsResponse::products));
  }
};

struct CommerceListOfferProductsResponse : CachedResponse {
  SingleOrArray<CommerceProductOffer> offers;

  // A constant, unlike that of the product list, as offers are not divided into groups.
  std::string CacheIdentifier() const { return "commerceOfferProductsResponse"; }

  static constexpr auto Fields() {
    return ExtendFields<CachedResponse>(Field("offers", &CommerceListOfferProductsResponse::offers));
  }
};

// The same in parts, of which the client may have a copy.
struct CachableCommerceDetails : CachedResponse {
  // Either pointer may be null, and ToCommerceDetails then leaves that list unset.
  std::shared_ptr<CommerceListProductsResponse> products;
  std::shared_ptr<CommerceListOfferProductsResponse> offers;

  std::string CacheIdentifier() const { return "cachableCommerceDetails"; }
  // Run this before ToCommerceDetails, which copies whatever products holds at the time and does
  // not follow later changes.
  void ExtraCache(CorvelCache& cache);
  // The result is a full copy that no longer depends on this response. It has no awards, because
  // neither part carries them.
  CommerceDetails ToCommerceDetails() const;

  static constexpr auto Fields() {
    return ExtendFields<CachedResponse>(Field("products", &CachableCommerceDetails::products),
                                        Field("offers", &CachableCommerceDetails::offers));
  }
};

// Asks for the whole catalogue in one answer, with no word of what the client already has.
struct RequestCommerceDetails : Request<CommerceDetails> {
  OptionalText currency;

  static constexpr APIAttribute Attribute{.uri = "commerce/readDetails",
                                          .description = "Gets the available products from the server.",
                                          .queueId = "commerce"};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("currency", &RequestCommerceDetails::currency)); }
};

struct RequestCacheableCommerceDetails : Request<CachableCommerceDetails> {
  OptionalText currency;
  OptionalText productListGroupName;
  // A cacheable request for the product list, sent as a field within this one. It describes the
  // client's copy of the products; there is no such field for the offers.
  std::optional<CacheableRequest<CommerceListProductsResponse>> productListCacheEntry;

  static constexpr APIAttribute Attribute{.uri = "commerce/cacheableReadDetails",
                                          .description = "Gets the available products from the server.",
                                          .queueId = "commerce"};
  static constexpr auto Fields() {
    using R = RequestCacheableCommerceDetails;
    return ExtendFields<Request>(Field("currency", &R::currency),
                                 Field("productListGroupName", &R::productListGroupName),
                                 Field("productListCacheEntry", &R::productListCacheEntry));
  }
};

// Asks for the product list alone. Its base is the type of productListCacheEntry above, but here
// it is the request itself and so has an Attribute.
struct RequestCacheableListProducts : CacheableRequest<CommerceListProductsResponse> {
  OptionalText productListGroupName;

  static constexpr APIAttribute Attribute{.uri = "commerce/cacheableListProducts",
                                          .description = "Gets the available products from the server.",
                                          .queueId = "commerce"};
  static constexpr auto Fields() {
    // Extends the fields of CacheableRequest and not just those of Request, so what the base adds
    // for caching is sent too.
    return ExtendFields<CacheableRequest>(
        Field("productListGroupName", &RequestCacheableListProducts::productListGroupName));
  }
};

// A second form of a bundle, that products may describe in their config.
struct BundleEntry {
  std::string productName;
  // Has no counterpart in CommerceBundleConfigEntry, so converting an entry to that form loses it.
  int weight = 0;
  int amount = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("productName", &BundleEntry::productName), Field("weight", &BundleEntry::weight),
                      Field("amount", &BundleEntry::amount));
  }
};

// Matches CommerceBundleConfig in its wire names, but its entries have a weight and its list is a
// plain vector, so an absent list and an empty one look the same.
struct BundleConfig {
  std::vector<BundleEntry> bundleEntries;
  int numberOfEntriesToPick = 0;
  bool allowDuplicates = false;

  // Also false for a config that was never filled in, so test it before picking entries.
  bool HasEntries() const { return !bundleEntries.empty(); }

  static constexpr auto Fields() {
    return FieldTable(Field("bundleEntries", &BundleConfig::bundleEntries),
                      Field("numberOfEntriesToPick", &BundleConfig::numberOfEntriesToPick),
                      Field("allowDuplicates", &BundleConfig::allowDuplicates));
  }
};

}  // namespace vexmo::connector
