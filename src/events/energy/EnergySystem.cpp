/*
 * Takes entries out of the energy and looks up what one more energy costs in coins. The controller
 * and the price lookup share one player state, which holds both the energy and the index into the
 * prices.
 */
#include "events/energy/EnergySystem.h"

#include "economy/currency/CurrencyManager.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::events {

std::optional<int> StaggeredPrice(const std::vector<int>& prices, int index) {
  if (prices.empty()) return std::nullopt;
  // With prices 100, 200 and 300, index 5 gives 300 and index -1 gives 100.
  return prices[Clamp(index, 0, int(prices.size()) - 1)];
}

bool EnergySystem::PurchaseEntry() {
  // Checked here because UseEnergy takes one without asking whether there is any.
  if (_energyController.Energy() < 1) return false;
  _energyController.UseEnergy();
  if (_energyController.Energy() == 0) tracking::TrackingApi::Trackeconomy_precursor("used_all_energy", "play_event");
  return true;
}

std::optional<int> EnergySystem::GetCurrentPurchaseOneEnergyCost() const {
  return StaggeredPrice(_metaConfig->PurchaseOneEnergyCost, _playerState->StaggeredPurchaseCostIndex);
}

bool EnergySystem::CanAffordEntry() const {
  const auto price = GetCurrentPurchaseOneEnergyCost();
  return price && economy::CurrencyManager::Instance()->CanAfford(services::CurrencyType::Coins, *price);
}

}  // namespace vexmo::events
