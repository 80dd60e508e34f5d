#include "events/energy/PurchaseEntryManager.h"

#include "ads/AdsService.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/rewards/EntryFee.h"
#include "economy/shop/ShopPopupToggledMessage.h"
#include "economy/store/ShopHelper.h"
#include "engine/core/ProcessWide.h"
#include "events/energy/EnergySystem.h"
#include "services/bus/Broadcaster.h"

namespace vexmo::events {

using economy::ChangeCoinBalanceData;
using services::CurrencyType;
using tracking::EventPurchaseType;

namespace {

struct OpenEvent {
  std::shared_ptr<EnergySystem> energySystem;
  Event<EventPurchaseData> onPurchaseResult;
};

EnergySystem* Energy() { return ProcessWide<OpenEvent>().energySystem.get(); }

}  // namespace

void PurchaseEntryManager::Init(std::shared_ptr<EnergySystem> energySystem) {
  ProcessWide<OpenEvent>() = {std::move(energySystem)};
}

Event<EventPurchaseData>& PurchaseEntryManager::OnPurchaseResult() { return ProcessWide<OpenEvent>().onPurchaseResult; }

int PurchaseEntryManager::GetEnergy() { return Energy() ? Energy()->EnergyController().Energy() : 0; }

std::optional<int> PurchaseEntryManager::GetCoinPrice() {
  return Energy() ? Energy()->GetCurrentPurchaseOneEnergyCost() : std::nullopt;
}

bool PurchaseEntryManager::CanAffordCoinEntry() { return Energy() && Energy()->CanAffordEntry(); }

void PurchaseEntryManager::PurchaseWithEnergy() {
  OnPurchaseResult()({Energy() && Energy()->PurchaseEntry(), EventPurchaseType::Energy, 1});
}

void PurchaseEntryManager::PurchaseWithCoins() {
  const auto price = GetCoinPrice();
  OnPurchaseResult()(price ? SpendCoins(*price, ChangeCoinBalanceData::EventEntry) : EventPurchaseData());
}

void PurchaseEntryManager::PurchaseWithAd() { OnPurchaseResult()({true, EventPurchaseType::RV, 1}); }

EventPurchaseData PurchaseEntryManager::SpendCoins(int price, const std::string& reason) {
  auto& currencies = *economy::CurrencyManager::Instance();
  if (!currencies.CanAfford(CurrencyType::Coins, price)) {
    economy::ShopHelper::OpenShopPopup(CurrencyType::Coins, true);
    services::Broadcaster::Publish(economy::ShopPopupToggledMessage{{}, true});
    return {};
  }
  const ChangeCoinBalanceData change(reason, -price, economy::CurrentViewTag());
  if (price > 0 && reason == ChangeCoinBalanceData::EventEntry)
    economy::EntryFee::Pay(change, reason);
  else if (price > 0)
    currencies.ChangeCurrencyBalance(change);
  return {true, EventPurchaseType::Coins, price};
}

void PurchaseEntryManager::SetAdButtonState(GameObject& adButton, const std::string& placementName) {
  const ads::AdUnitState state = ads::AdsService::Instance().RewardedVideo.GetState(placementName);
  adButton.SetActive(state == ads::AdUnitState::NoFillOrLoading || state == ads::AdUnitState::Ready);
}

}  // namespace vexmo::events
