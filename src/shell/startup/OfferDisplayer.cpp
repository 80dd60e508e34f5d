/*
 * Picks a random affordable offer from the catalogue and opens the shop popup on it, with a
 * cooldown in between. CanShow clears unusable offers out of the stored catalogue before it
 * decides; Show draws from a freshly filtered list. The time of showing is saved in the user
 * state, where the next CanShow reads it.
 */
#include "shell/startup/OfferDisplayer.h"

#include "account/state/PersistedState.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/shop/Catalogue.h"
#include "economy/shop/ShopCells.h"
#include "economy/shop/ShopPopup.h"
#include "engine/core/Random.h"
#include "services/time/CommonHelper.h"
#include "tracking/typed/TrackingApi.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

using economy::Catalogue;
using services::CommonHelper;

namespace {

// One that is beyond the player's means would only take another's turn.
std::vector<backend::OfferData> PayableOffers() {
  auto offers = Catalogue::GetOffers();
  std::erase_if(offers, [](const backend::OfferData& offer) {
    // The first product stands for the whole offer; an offer without products, or whose first
    // product or its currency isn't found, drops out.
    const auto* product = offer.ProductNames.empty() ? nullptr : Catalogue::GetProduct(offer.ProductNames.front());
    const auto* currency = product ? economy::CurrencyMethods::Instance().GetCurrencyForProduct(*product) : nullptr;
    return !currency || !currency->CanAfford(product);
  });
  return offers;
}

}  // namespace

void OfferDisplayer::RemoveInvalidOffers() {
  const auto isInvalid = [](const backend::OfferData& offer) {
    const auto layout = economy::OfferLayoutData::CreateOfferLayoutData(offer.Config);
    // An offer without products passes all_of and can stay stored; PayableOffers leaves it out
    // later.
    return !std::ranges::all_of(offer.ProductNames, Catalogue::GetProduct) || (layout && !layout->LocaleIsSupported());
  };
  if (std::ranges::any_of(Catalogue::GetOffers(), isInvalid))
    Catalogue::Stored().UpdateData([&](backend::CommerceData& data) { std::erase_if(data.Offers, isInvalid); });
}

bool OfferDisplayer::CanShow() {
  RemoveInvalidOffers();
  if (PayableOffers().empty() || _cooldownMinutes == 0 || !economy::CurrencyMethods::Instance().IsStoreLoaded())
    return false;
  const DateTime lastSeen(_userState.UserDataState().LastSeenOfferPopup);
  // With a cooldown of 60 and a popup seen at 12:00, 13:00 sharp is still too early.
  return CommonHelper::GetCurrentServerTime() > lastSeen.AddMinutes(_cooldownMinutes);
}

void OfferDisplayer::Show() {
  const auto offers = PayableOffers();
  if (offers.empty()) return;
  const backend::OfferData& offer = Random::Choice(offers);
  const std::string campaignKey = offer.CampaignKey.value_or("");
  // Leaves before the time is saved, so a draw that shows nothing starts no cooldown.
  if (offer.AvailableItems == 0 || economy::ShopCells::OfHighlight(campaignKey).empty()) return;

  const auto model = std::make_shared<economy::ShopPopupModel>();
  model->OfferHighlight = campaignKey;
  ui::UISystem::Instance()->ShowPopup<economy::ShopPopup>(model, false);
  tracking::TrackingApi::Trackeconomy_precursor(offer.CampaignName().value_or(""), "show_offer_popup");
  _userState.UserDataState().LastSeenOfferPopup = CommonHelper::GetCurrentServerTime().Ticks();
  _userState.Save(true);
}

}  // namespace vexmo::shell
