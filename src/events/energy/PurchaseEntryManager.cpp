/*
 * Holds the energy system of the open event for the whole process and reports how an entry was
 * paid for: by energy, video or coins. Init has to come first; until then the energy reads as 0
 * and there is no coin price. Energy and video results go out through OnPurchaseResult, while a
 * coin offer calls the action it was given.
 */
#include "events/energy/PurchaseEntryManager.h"

#include "ads/AdsService.h"
#include "engine/core/ProcessWide.h"
#include "events/energy/EnergySystem.h"
#include "events/modes/ContinueOffer.h"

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
  // Replaces the event along with the system, so subscriptions belong after this call.
  ProcessWide<OpenEvent>() = {std::move(energySystem)};
}

Event<EventPurchaseData>& PurchaseEntryManager::OnPurchaseResult() { return ProcessWide<OpenEvent>().onPurchaseResult; }

int PurchaseEntryManager::GetEnergy() { return Energy() ? Energy()->EnergyController().Energy() : 0; }

std::optional<int> PurchaseEntryManager::GetCoinPrice() {
  // Coins have a price only while no energy is left.
  return Energy() && GetEnergy() < 1 ? Energy()->GetCurrentPurchaseOneEnergyCost() : std::nullopt;
}

bool PurchaseEntryManager::CanAffordCoinEntry() { return Energy() && Energy()->CanAffordEntry(); }

// Reports whether there is energy to pay with, but takes none itself.
void PurchaseEntryManager::PurchaseWithEnergy() { OnPurchaseResult()({GetEnergy() > 0, EventPurchaseType::Energy, 1}); }

void PurchaseEntryManager::PurchaseWithAd() { OnPurchaseResult()({true, EventPurchaseType::RV, 1}); }

economy::Offer PurchaseEntryManager::OfferEntry(std::string reason, Action<EventPurchaseData> onPaid) {
  // Fixed for the life of the offer. If it was made at 200 and an energy comes back meanwhile,
  // GetCoinPrice turns empty, no longer equals 200, and the offer lapses.
  const int price = GetCoinPrice().value_or(0);
  return {.Reason = std::move(reason),
          .Price = price,
          .Deliver =
              [onPaid, price] {
                onPaid({true, EventPurchaseType::Coins, price});
              },
          .IsStillOffered = [price] { return IsStillWorthPlaying() && GetCoinPrice() == price; },
          .RefundReason = ChangeCoinBalanceData::EventEntry};
}

void PurchaseEntryManager::SetAdButtonState(GameObject& adButton, const std::string& placementName) {
  adButton.SetActive(ads::AdsService::Instance().RewardedVideo.IsReady(placementName));
}

}  // namespace vexmo::events
