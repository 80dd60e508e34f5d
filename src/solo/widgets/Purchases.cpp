/*
 * Gives the solo widgets short calls for the coin shop, for tracking uses without coins and for
 * the video check.
 */
#include "solo/widgets/Purchases.h"

#include "ads/AdsService.h"
#include "economy/store/ShopHelper.h"
#include "engine/core/Random.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"

namespace vexmo::solo {

void OpenCoinShop() { economy::ShopHelper::OpenShopPopup(services::CurrencyType::Coins, true); }

// Callers pass the reason raw, as it is converted here; the action and the unit go through
// unchanged.
void TrackUnpaidUse(const std::string& action, const std::string& reason, const std::string& spentUnit) {
  tracking::TrackingApi::Trackeconomy_engagement({}, action, "1", tracking::TrackingApiHelper::ToBiCase(reason), "1",
                                                 spentUnit, Random::Guid());
}

bool IsVideoOffered(const std::string& placement) {
  return ads::AdsService::Instance().RewardedVideo.IsReady(placement);
}

}  // namespace vexmo::solo
