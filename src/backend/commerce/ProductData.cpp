/*
 * Converts products between the connector's records and the game's own structs, in both
 * directions. A product leaves its prices, wallet gain and bundle to the conversions of those
 * structs. What is absent on one side stays absent on the other, and an empty list goes back as an
 * unset one.
 */
#include "backend/commerce/ProductData.h"

namespace vexmo::backend {

using namespace connector;

namespace {
SingleOrArray<CommercePrice> ToCommercePrices(const std::vector<PriceData>& prices) {
  SingleOrArray<CommercePrice> converted;
  // The list must exist before the loop writes through the arrow; without prices the result stays
  // unset.
  if (!prices.empty()) converted.emplace();
  for (const PriceData& price : prices) converted->push_back(price.ToCommercePrice());
  return converted;
}
}  // namespace

BundleData::BundleData(const CommerceBundleConfig& config)
    : AllowDuplicates(config.allowDuplicates), NumberOfEntriesToPick(config.numberOfEntriesToPick) {
  for (const auto& [productName, amount] : config.bundleEntries.Items()) Entries.push_back({productName, amount});
}

CommerceBundleConfig BundleData::ToCommerceBundleConfig() const {
  CommerceBundleConfig config;
  config.numberOfEntriesToPick = NumberOfEntriesToPick;
  config.allowDuplicates = AllowDuplicates;
  // As with the prices, the list is made only when there is something to put in it.
  if (!Entries.empty()) config.bundleEntries.emplace();
  for (const auto& [productName, amount] : Entries) config.bundleEntries->push_back({productName, amount});
  return config;
}

// The iterator pairs let vector build each PriceData with its explicit constructor. The cast keeps
// a type number that has no enumerator: 9 stays 9 and goes back as 9.
ProductData::ProductData(const CommerceProduct& product)
    : ProductId(product.productId),
      ApplicationId(product.applicationId),
      Type(ProductType(product.type)),
      Prices(product.prices.Items().begin(), product.prices.Items().end()),
      SellPrices(product.sellPrices.Items().begin(), product.sellPrices.Items().end()),
      Name(product.name),
      ForeignId(product.foreignId),
      Config(product.config) {
  if (product.walletAmount) WalletData.emplace(*product.walletAmount);
  if (product.bundleConfig) BundleData.emplace(*product.bundleConfig);
}

CommerceProduct ProductData::ToCommerceProduct() const {
  CommerceProduct product;
  product.productId = ProductId;
  product.applicationId = ApplicationId;
  product.type = int(Type);
  product.prices = ToCommercePrices(Prices);
  product.sellPrices = ToCommercePrices(SellPrices);
  product.name = Name;
  product.foreignId = ForeignId;
  product.config = Config;
  if (WalletData) product.walletAmount = WalletData->ToCommercePrice();
  if (BundleData) product.bundleConfig = BundleData->ToCommerceBundleConfig();
  return product;
}

// An item without a product still keeps its count, beside a default product with id 0 and no name.
AwardedItemData::AwardedItemData(const ItemWithProduct& item) : Count(item.count) {
  // Qualified, because here the plain name means the member and not the type.
  if (item.product) ProductData = backend::ProductData(*item.product);
}

}  // namespace vexmo::backend
