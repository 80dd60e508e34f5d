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

  // Each raises the result once. The energy is used when the game's questions have come.
  static void PurchaseWithEnergy();
  static void PurchaseWithCoins();
  static void PurchaseWithAd();  // when the video has paid out

  enum class Sale { Entry, Continue };

  // The result is negative once the event has ended, and when there are too few coins, which opens the shop.
  static EventPurchaseData SpendCoins(int price, const std::string& reason, Sale sale = Sale::Continue);
  static void SetAdButtonState(GameObject& adButton, const std::string& placementName);
};

}  // namespace vexmo::events
