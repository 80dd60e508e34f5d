#include "backend/commerce/CommerceData.h"

#include <algorithm>

namespace vexmo::backend {

namespace {

template <class T, class Test>
const T* First(const std::vector<T>& all, Test test) {
  const auto found = std::find_if(all.begin(), all.end(), test);
  return found == all.end() ? nullptr : &*found;
}

template <class T, class Answered>
void Refill(std::vector<T>& list, const SingleOrArray<Answered>& answer) {
  if (answer) list = std::vector<T>(answer->begin(), answer->end());
}
}  // namespace

AwardData::AwardData(const connector::CommerceAward& award) : AwardId(award.awardId), Name(award.name) {
  if (award.awardPrice) AwardPrice.emplace(*award.awardPrice);
}

OfferData::OfferData(const connector::CommerceProductOffer& offer)
    : CampaignKey(offer.campaignKey),
      ProductNames(offer.productNames.Items()),
      AvailableItems(offer.availableItems),
      OfferEnds(offer.offerEnds),
      LimitedSupply(offer.limitedSupply),
      Config(offer.config.value_or("")) {}

connector::OptionalText OfferData::CampaignName() const {
  if (CampaignKey.value_or("").empty()) return std::nullopt;
  return CampaignKey->substr(0, CampaignKey->find(':'));
}

bool OfferData::HasProduct(std::string_view productName) const {
  return std::find(ProductNames.begin(), ProductNames.end(), productName) != ProductNames.end();
}

const ProductData* CommerceData::GetProduct(std::string_view name) const {
  return First(Products, [&](const ProductData& each) { return each.Name == name || each.ForeignId == name; });
}

const OfferData* CommerceData::FindOffer(std::string_view productName) const {
  return First(Offers, [&](const OfferData& each) { return each.HasProduct(productName); });
}

void CommerceData::Set(const connector::CommerceDetails& commerceDetails) {
  Refill(Products, commerceDetails.products);
  Refill(Awards, commerceDetails.awards);
  Refill(Offers, commerceDetails.offers);
}

void CommercePersistedData::Set(const connector::CommerceDetails& commerceDetails) {
  UpdateData([&](CommerceData& data) { data.Set(commerceDetails); });
}

const CommerceData& CommercePersistedData::Current() {
  static const CommerceData none;
  return IsSet() ? *Get() : none;
}

const Register<CommercePersistedData> registered;

}  // namespace vexmo::backend
