/*
 * Searches the products and offers on sale, and joins the cacheable parts into one
 * CommerceDetails. The lookups go through First and give a pointer into the searched list, or
 * null.
 */
#include "connector/records/Products.h"

#include "connector/CorvelCache.h"

namespace vexmo::connector {

namespace {
// The earliest match in list order wins. The pointer refers to the list's own item, so it is good
// only while the list lives and is not changed.
template <class T, class Test>
const T* First(const SingleOrArray<T>& list, Test test) {
  const auto& all = list.Items();
  const auto found = std::find_if(all.begin(), all.end(), test);
  return found == all.end() ? nullptr : &*found;
}
}  // namespace

OptionalText CommerceProductOffer::CampaignName() const {
  // Guards the call below, which needs a key.
  if (campaignKey.value_or("").empty()) return std::nullopt;
  return GetCampaignKeyNoVersion();
}

std::string CommerceProductOffer::GetCampaignKeyNoVersion() const {
  // "summer:3" gives "summer". Without a colon find returns npos and substr keeps the whole key.
  return campaignKey.value().substr(0, campaignKey->find(':'));
}

bool CommerceProductOffer::HasOfferForProduct(std::string_view productName) const {
  return First(productNames, [&](const std::string& each) { return each == productName; });
}

// Call only if HasEndDate: the -1 for never would give a date one millisecond before the epoch.
DateTime CommerceProductOffer::GetEndDate() const { return DateTime::FromEpochMilliseconds(offerEnds).ToLocal(); }

std::string CommerceProductOffer::ToString() const {
  return fmt::format(
      "[CommerceProductOffer: campaignKey={}, productNames={}, availableItems={}, offerEnds={}, limitedSupply={}]",
      campaignKey.value_or(""), vexmo::ToText(productNames), availableItems, offerEnds, limitedSupply);
}

const CommerceProduct* CommerceDetails::GetProduct(std::string_view name) const {
  return First(products, [&](const CommerceProduct& each) { return each.name == name || each.foreignId == name; });
}

bool CommerceDetails::HasBundleForProduct(const CommerceProduct& commerceProduct) const {
  return First(products, [&](const CommerceProduct& each) {
    // IsBundle must come first, as bundleConfig may be unset. Bundles inside bundles are not
    // followed.
    return each.IsBundle() && First(each.bundleConfig->bundleEntries, [&](const CommerceBundleConfigEntry& entry) {
             return entry.productName == commerceProduct.name;
           });
  });
}

const CommerceProductOffer* CommerceDetails::GetOfferForProduct(std::string_view name) const {
  return First(offers, [&](const CommerceProductOffer& each) { return each.HasOfferForProduct(name); });
}

const CommerceProductOffer* CommerceDetails::GetOfferWithCampainKey(std::string_view campaignKey) const {
  // Compares the full key with its version, so "summer" does not find "summer:3". An offer without
  // a key never matches.
  return First(offers, [&](const CommerceProductOffer& each) { return each.campaignKey == campaignKey; });
}

std::optional<DateTime> CommerceDetails::GetFurthestOfferEndDate() const {
  // An empty optional is less than any date, so the first end date found always replaces it.
  std::optional<DateTime> furthest;
  for (const auto& offer : offers.Items())
    if (offer.HasEndDate()) furthest = std::max(furthest, std::optional(offer.GetEndDate()));
  return furthest;
}

void CachableCommerceDetails::ExtraCache(CorvelCache& cache) {
  // Only the products go through the cache; the offers stay as received.
  if (products) products = cache.DoCache(products);
}

CommerceDetails CachableCommerceDetails::ToCommerceDetails() const {
  // Copies the lists. Awards stay unset, since the parts have none.
  CommerceDetails details;
  if (products) details.products = products->products;
  if (offers) details.offers = offers->offers;
  return details;
}

}  // namespace vexmo::connector
