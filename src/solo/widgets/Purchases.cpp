#include "solo/widgets/Purchases.h"

#include "ads/AdsService.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/shop/ShopPopupToggledMessage.h"
#include "economy/store/ShopHelper.h"
#include "engine/core/Random.h"
#include "services/bus/Broadcaster.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"

namespace vexmo::solo {

void OpenCoinShop() {
  if (!economy::ShopHelper::IsCoinsAvailable()) return;  // nothing would start the timer again
  economy::ShopHelper::OpenShopPopup(services::CurrencyType::Coins, true);
  services::Broadcaster::Publish(economy::ShopPopupToggledMessage{.isShopPopupOpen = true});
}

bool SpendCoinsOrOpenShop(const std::string& reason, int price) {
  auto& currencies = *economy::CurrencyManager::Instance();
  if (!currencies.CanAfford(services::CurrencyType::Coins, price)) {
    OpenCoinShop();
    return false;
  }
  currencies.ChangeCurrencyBalance(economy::ChangeCoinBalanceData(reason, -price, economy::CurrentViewTag()));
  return true;
}

void TrackUnpaidUse(const std::string& action, const std::string& reason, const std::string& spentUnit) {
  tracking::TrackingApi::Trackeconomy_engagement({}, action, "1", tracking::TrackingApiHelper::ToBiCase(reason), "1",
                                                 spentUnit, Random::Guid());
}

bool IsVideoOffered(const std::string& placement) {
  const auto state = ads::AdsService::Instance().RewardedVideo.GetState(placement);
  return state == ads::AdUnitState::Ready || state == ads::AdUnitState::NoFillOrLoading;
}

}  // namespace vexmo::solo
