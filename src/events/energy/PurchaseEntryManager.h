#pragma once

#include "economy/currency/Buy.h"
#include "engine/core/Event.h"
#include "events/model/EventPurchaseData.h"

namespace vexmo::events {

class EnergySystem;

// Pays an entry to the open event. Whoever starts the game listens to the result, until the event closes.
class PurchaseEntryManager {
 public:
  static void Init(std::shared_ptr<EnergySystem> energySystem);  // none when the event closes
  static Event<EventPurchaseData>& OnPurchaseResult();

  static int GetEnergy();
  static std::optional<int> GetCoinPrice();  // while there is no energy, in events that take coins
  static bool CanAffordCoinEntry();

  // Each raises the result once. The energy is used when the game's questions have come.
  static void PurchaseWithEnergy();
  static void PurchaseWithAd();  // when the video has paid out

  // For coins, for as long as there is no energy.
  static economy::Offer OfferEntry(std::string reason, Action<EventPurchaseData> onPaid);
  static void SetAdButtonState(GameObject& adButton, const std::string& placementName);
};

}  // namespace vexmo::events
