#pragma once

#include "events/energy/EnergyController.h"

namespace vexmo::events {

// Of a list of rising prices; beyond its end the last one holds. None when it is empty: then coins aren't offered.
std::optional<int> StaggeredPrice(const std::vector<int>& prices, int index);

// What an entry to the open event costs.
class EnergySystem {
 public:
  EnergySystem(GameEventService* service, std::shared_ptr<const MetaConfig> metaConfig,
               std::shared_ptr<EventPlayerState> playerState, std::string eventName)
      : _energyController(service, metaConfig, playerState, std::move(eventName)),
        _metaConfig(metaConfig),
        _playerState(playerState) {}

  events::EnergyController& EnergyController() { return _energyController; }

  bool PurchaseEntry();  // with one energy; false when there is none
  std::optional<int> GetCurrentPurchaseOneEnergyCost() const;
  bool CanAffordEntry() const;  // in coins

 private:
  events::EnergyController _energyController;
  std::shared_ptr<const MetaConfig> _metaConfig;
  std::shared_ptr<EventPlayerState> _playerState;
};

}  // namespace vexmo::events
