#pragma once

#include "backend/PersistedData.h"
#include "backend/commerce/ProductData.h"

namespace vexmo::backend {

struct AwardData {
  std::string AwardId;
  std::optional<PriceData> AwardPrice;
  std::string Name;

  AwardData() = default;
  explicit AwardData(const connector::CommerceAward& award);

  static constexpr auto Fields() {
    return FieldTable(Field("_awardId", &AwardData::AwardId), Field("_awardPrice", &AwardData::AwardPrice),
                      Field("_name", &AwardData::Name));
  }
};

// Some products for a while, or as long as there are any left.
struct OfferData {
  connector::OptionalText CampaignKey;  // its name, then ":" and a version
  std::vector<std::string> ProductNames;
  int AvailableItems = 0;
  int64_t OfferEnds = 0;  // in milliseconds, 0 or less for never
  int LimitedSupply = 0;
  std::string Config;  // JSON

  OfferData() = default;
  explicit OfferData(const connector::CommerceProductOffer& offer);

  bool HasEndDate() const { return OfferEnds > 0; }
  DateTime GetEndDate() const { return DateTime::FromEpochMilliseconds(OfferEnds).ToLocal(); }
  connector::OptionalText CampaignName() const;
  bool HasProduct(std::string_view productName) const;

  static constexpr auto Fields() {
    using O = OfferData;
    return FieldTable(Field("_campaignKey", &O::CampaignKey), Field("_productNames", &O::ProductNames),
                      Field("_availableItems", &O::AvailableItems), Field("_offerEnds", &O::OfferEnds),
                      Field("_limitedSupply", &O::LimitedSupply), Field("_config", &O::Config));
  }
};

// Everything on sale.
struct CommerceData {
  std::vector<ProductData> Products;
  std::vector<AwardData> Awards;
  std::vector<OfferData> Offers;

  bool HasProducts() const { return !Products.empty(); }
  const ProductData* GetProduct(std::string_view name) const;  // or by its foreign id
  bool HasOfferForProduct(std::string_view productName) const { return FindOffer(productName) != nullptr; }
  const OfferData* GetOfferForProduct(const connector::CommerceProduct& product) const {
    return FindOffer(product.name);
  }
  const OfferData* FindOffer(std::string_view productName) const;
  void Set(const connector::CommerceDetails& commerceDetails);  // a list that it lacks stays as it was

  static constexpr auto Fields() {
    return FieldTable(Field("_products", &CommerceData::Products), Field("_awards", &CommerceData::Awards),
                      Field("_offers", &CommerceData::Offers));
  }
};

// The catalogue on this device. What it hands out holds until the next one comes.
class CommercePersistedData : public VantorPersistedData<CommerceData> {
 public:
  const std::vector<ProductData>& GetProducts() { return Current().Products; }
  const std::vector<OfferData>& GetOffers() { return Current().Offers; }
  const ProductData* GetProduct(std::string_view productName) { return Current().GetProduct(productName); }
  bool HasProducts() { return Current().HasProducts(); }

  using VantorPersistedData::Set;
  void Set(const connector::CommerceDetails& commerceDetails);

 private:
  const CommerceData& Current();
};

}  // namespace vexmo::backend
