#include "events/energy/PurchaseEntryManager.h"

#include "ads/AdsService.h"
#include "economy/currency/Buy.h"
#include "engine/core/ProcessWide.h"
#include "events/energy/EnergySystem.h"
#include "events/framework/GameEventService.h"

namespace vexmo::events {

using economy::ChangeCoinBalanceData;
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

void PurchaseEntryManager::PurchaseWithEnergy() { OnPurchaseResult()({GetEnergy() > 0, EventPurchaseType::Energy, 1}); }

void PurchaseEntryManager::PurchaseWithCoins() {
  const auto price = GetCoinPrice();
  OnPurchaseResult()(price ? SpendCoins(*price, ChangeCoinBalanceData::EventEntry, Sale::Entry) : EventPurchaseData());
}

void PurchaseEntryManager::PurchaseWithAd() { OnPurchaseResult()({true, EventPurchaseType::RV, 1}); }

EventPurchaseData PurchaseEntryManager::SpendCoins(int price, const std::string& reason, Sale sale) {
  const auto isActive = [] { return GameEventService::Instance().GetEventState() == EventState::Active; };
  const bool isPaid = economy::Buy({.Reason = reason,
                                    .Price = price,
                                    .IsStillOffered = isActive,
                                    .RefundReason = sale == Sale::Entry ? ChangeCoinBalanceData::EventEntry : ""});
  return isPaid ? EventPurchaseData{true, EventPurchaseType::Coins, price} : EventPurchaseData();
}

void PurchaseEntryManager::SetAdButtonState(GameObject& adButton, const std::string& placementName) {
  adButton.SetActive(ads::AdsService::Instance().RewardedVideo.IsReady(placementName));
}

}  // namespace vexmo::events
