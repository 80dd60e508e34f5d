/*
 * Describes a product of the shop: what it costs, what its owner gets for it, and what it gives,
 * be that money in a wallet or the entries of a bundle. Prices, bundles and products are built
 * from the connector's records and can be turned back into them, while an awarded item is only
 * read from one. The field tables give each member its key.
 */
#pragma once

#include "backend/VantorConfig.h"
#include "connector/records/Purchases.h"

namespace vexmo::backend {

// An amount of one currency.
struct PriceData {
  // The member has the same name as its type and hides it inside the struct, hence the
  // qualification; other members below need it for the same reason.
  backend::CurrencyId CurrencyId{};
  int64_t Amount = 0;

  PriceData() = default;
  // Explicit, so that a record of the connector turns into a price only where the code asks for
  // it.
  explicit PriceData(const connector::CommercePrice& price)
      : CurrencyId(backend::CurrencyId(price.currency)), Amount(price.amount) {}
  // The currency goes first and the amount second: 50 of currency 3 becomes {3, 50}.
  connector::CommercePrice ToCommercePrice() const { return {int(CurrencyId), Amount}; }

  static constexpr auto Fields() {
    return FieldTable(Field("_currencyId", &PriceData::CurrencyId), Field("_amount", &PriceData::Amount));
  }
};

// One product that a bundle can give, known by its name alone, and how many of it.
struct BundleEntryData {
  std::string ProductName;
  int Amount = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("_productName", &BundleEntryData::ProductName), Field("_amount", &BundleEntryData::Amount));
  }
};

// What comes out of a bundle: some of its entries.
struct BundleData {
  bool AllowDuplicates = false;
  int NumberOfEntriesToPick = 0;
  std::vector<BundleEntryData> Entries;

  BundleData() = default;
  explicit BundleData(const connector::CommerceBundleConfig& config);
  connector::CommerceBundleConfig ToCommerceBundleConfig() const;

  static constexpr auto Fields() {
    return FieldTable(Field("_allowDuplicates", &BundleData::AllowDuplicates),
                      Field("_numberOfEntriesToPick", &BundleData::NumberOfEntriesToPick),
                      Field("_entries", &BundleData::Entries));
  }
};

// The server may know further ones.
enum class ProductType { OneTime = 1, Consumable, WalletDeposit, ClientDefined, Paywall, FacebookConnect, Bundle };

struct ProductData {
  int64_t ProductId = 0;
  int ApplicationId = 0;
  // Zero until it is set, which is none of the enumerators: they run from 1 for OneTime to 7 for
  // Bundle.
  ProductType Type{};
  std::vector<PriceData> Prices;      // one for each currency it can be paid in
  std::vector<PriceData> SellPrices;  // what its owner gets for it
  std::string Name;
  connector::OptionalText ForeignId;    // its name in the device's store
  // A currency and an amount, not the WalletData struct that holds a stored balance.
  std::optional<PriceData> WalletData;  // what the buyer's wallet gains
  connector::OptionalText Config;       // JSON
  std::optional<backend::BundleData> BundleData;

  ProductData() = default;
  explicit ProductData(const connector::CommerceProduct& product);
  connector::CommerceProduct ToCommerceProduct() const;

  // An unset id and an empty one both count as none.
  bool HasForeignId() const { return !ForeignId.value_or("").empty(); }
  bool HasWalletData() const { return WalletData.has_value(); }
  bool HasBundleData() const { return BundleData.has_value(); }
  // Unset and empty are alike here too.
  bool HasConfig() const { return !Config.value_or("").empty(); }
  template <class T>
  T GetConfig() const {
    // Without a config the parser is given an empty text, so ask HasConfig first where a product
    // may lack one.
    return FromText<T>(Config.value_or(""), Name);
  }

  static constexpr auto Fields() {
    using P = ProductData;
    return FieldTable(Field("_productId", &P::ProductId), Field("_applicationId", &P::ApplicationId),
                      Field("_type", &P::Type), Field("_prices", &P::Prices), Field("_sellPrices", &P::SellPrices),
                      Field("_name", &P::Name), Field("_foreignId", &P::ForeignId),
                      Field("_walletData", &P::WalletData), Field("_config", &P::Config),
                      Field("_bundleData", &P::BundleData));
  }
};

// What a bundle gave.
struct AwardedItemData {
  backend::ProductData ProductData;
  int Count = 0;

  AwardedItemData() = default;
  explicit AwardedItemData(const connector::ItemWithProduct& item);

  static constexpr auto Fields() {
    return FieldTable(Field("_productData", &AwardedItemData::ProductData), Field("_count", &AwardedItemData::Count));
  }
};

}  // namespace vexmo::backend
