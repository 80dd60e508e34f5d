/*
 * Answers the shop's questions about the stored commerce data: which offers run, what they contain
 * and how long they last. Everything is read through Stored, and whatever is missing or unreadable
 * comes back as null or an empty optional, so callers leave it out instead of failing. CountSale
 * is the one method here that changes the data.
 */
#include "economy/shop/Catalogue.h"

#include "backend/commerce/CommerceMethods.h"
#include "economy/currency/CurrencyMethods.h"
#include "engine/canvas/Sprite.h"
#include "services/time/CommonHelper.h"

namespace vexmo::economy {

using backend::OfferData;
using backend::ProductData;

namespace {

// A missing config is normal and passes silently; one that can't be read is logged. The exception
// ends here, so that one bad product doesn't stop the loop of a caller.
template <class Config>
std::optional<Config> ReadConfig(const ProductData& product) {
  if (!product.HasConfig()) return std::nullopt;
  try {
    return product.GetConfig<Config>();
  } catch (const std::exception& error) {
    Log::Error("The shop leaves a product out: {}", error.what());
    return std::nullopt;
  }
}

}  // namespace

backend::CommercePersistedData& Catalogue::Stored() {
  return CurrencyMethods::Instance().GetCommerceMethods().CommerceData();
}

const OfferData* Catalogue::FindOffer(const connector::OptionalText& campaignKey) {
  const auto found = std::ranges::find(GetOffers(), campaignKey, &OfferData::CampaignKey);
  return found == GetOffers().end() ? nullptr : &*found;
}

std::optional<CommerceProductConfig> Catalogue::ConfigOf(const ProductData& product) {
  return ReadConfig<CommerceProductConfig>(product);
}

// Only the first product name counts, and it must be a bundle.
std::optional<OfferContents> Catalogue::ContentsOf(const OfferData& offer) {
  const ProductData* bundle = offer.ProductNames.empty() ? nullptr : GetProduct(offer.ProductNames.front());
  if (!bundle || !bundle->HasBundleData()) return std::nullopt;

  OfferContents contents{*bundle};
  for (const auto& [name, amount] : bundle->BundleData->Entries) {
    const ProductData* product = GetProduct(name);
    const auto config = product ? ReadConfig<BundleProductConfig>(*product) : std::nullopt;
    if (!config || !Sprite::Exists(config->Icon)) return std::nullopt;
    const auto& deposit = product->WalletData;
    // For a currency the entry's amount counts deposits: 2 of a product that deposits 50 make 100.
    // For a thing it is the number itself.
    contents.Items.push_back(deposit ? OfferItem{*config, amount * deposit->Amount, deposit->CurrencyId}
                                     : OfferItem{*config, amount});
  }
  return contents;
}

std::optional<OfferLayoutData> Catalogue::LayoutIfRunning(const OfferData& offer) {
  // Tests for exactly 0, which works with CountSale because that never leaves a count below 0.
  if (offer.AvailableItems == 0 || HasEnded(offer)) return std::nullopt;
  const auto layout = OfferLayoutData::CreateOfferLayoutData(offer.Config);
  return layout && layout->LocaleIsSupported() ? layout : std::nullopt;
}

// Measured by the server's time, unlike the ticket's cooldown, and negative once the offer is
// over.
TimeSpan Catalogue::TimeLeft(const OfferData& offer) {
  return DateTime::FromEpochMilliseconds(offer.OfferEnds) - services::CommonHelper::GetCurrentServerTime();
}

void Catalogue::CountSale(const std::string& productName, int amount) {
  // Without this check the search below could find nothing, and its result is dereferenced
  // untested. Of several offers with the product, only the first is counted down; 3 left and 5
  // sold gives 0.
  if (!Stored().GetOrCreateNew()->HasOfferForProduct(productName)) return;
  Stored().UpdateData([&](backend::CommerceData& data) {
    OfferData& offer =
        *std::ranges::find_if(data.Offers, [&](const OfferData& each) { return each.HasProduct(productName); });
    offer.AvailableItems = std::max(offer.AvailableItems - amount, 0);
  });
}

}  // namespace vexmo::economy
