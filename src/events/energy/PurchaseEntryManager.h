#pragma once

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
  static std::optional<int> GetCoinPrice();
  static bool CanAffordCoinEntry();

  // Each raises the result once.
  static void PurchaseWithEnergy();
  static void PurchaseWithCoins();
  static void PurchaseWithAd();  // when the video has paid out

  // For entries and continues alike. Short of coins it opens the shop, and the result is negative.
  static EventPurchaseData SpendCoins(int price, const std::string& reason);
  static void SetAdButtonState(GameObject& adButton, const std::string& placementName);
};

}  // namespace vexmo::events
