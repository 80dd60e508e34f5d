#pragma once

#include "backend/commerce/CommerceData.h"
#include "economy/store/OfferLayoutData.h"
#include "economy/store/ProductConfig.h"

namespace vexmo::economy {

struct OfferItem {
  BundleProductConfig Config;
  int64_t Amount = 0;
  std::optional<backend::CurrencyId> Currency;  // none for a thing
};

// What an offer sells: a bundle, and what is in it.
struct OfferContents {
  backend::ProductData Product;
  std::vector<OfferItem> Items;
};

// The server's catalogue as the shop reads it. Pointers into it hold until the next one comes.
class Catalogue {
 public:
  static backend::CommercePersistedData& Stored();
  static const std::vector<backend::OfferData>& GetOffers() { return Stored().GetOffers(); }
  static const backend::ProductData* GetProduct(std::string_view name) { return Stored().GetProduct(name); }
  static const backend::OfferData* FindOffer(const connector::OptionalText& campaignKey);

  // None for a config that is missing or can't be read.
  static std::optional<CommerceProductConfig> ConfigOf(const backend::ProductData& product);
  // None unless all of it is in the catalogue and has a picture.
  static std::optional<OfferContents> ContentsOf(const backend::OfferData& offer);
  // None for an offer that is sold out, over, or not for this locale.
  static std::optional<OfferLayoutData> LayoutIfRunning(const backend::OfferData& offer);

  static TimeSpan TimeLeft(const backend::OfferData& offer);
  static bool HasEnded(const backend::OfferData& offer) { return offer.HasEndDate() && TimeLeft(offer) <= TimeSpan(); }

  // The answer to a purchase says nothing of the product's offer, so it is counted down here.
  static void CountSale(const std::string& productName, int amount);
};

}  // namespace vexmo::economy
