#pragma once

#include "engine/core/TimeSpan.h"
#include "events/model/ComponentConfigs.h"
#include "events/model/EventPlayerState.h"
#include "services/bus/Courier.h"

namespace vexmo::events {

class GameEventService;

struct EnergyUpdated : services::IBroadcasterMessage {
  int EnergyLeft = 0;
  int MaxEnergy = 0;
  TimeSpan TimeUntilNextEnergy;  // zero when full
};

// A player's energy in one event. It comes back by the server's clock, one at a time, up to a cap. Each device works
// that out from the last change: what has merely come back is never saved.
class EnergyController {
 public:
  // Changes are saved through the service; without one they stay in the state.
  EnergyController(GameEventService* service, std::shared_ptr<const MetaConfig> config,
                   std::shared_ptr<EventPlayerState> playerState, std::string eventName);

  int Energy() const { return Now().count; }
  bool IsCharging() const { return Energy() < _config->EnergyCap; }
  TimeSpan GetTimeUntilNextEnergy() const;
  int GetTimeUntilFullReplenish() const;  // seconds; of use only while it is charging
  const std::string& GetAssociatedEventName() const { return _eventName; }

  void UseEnergy();
  void ReimburseEnergy();  // also beyond the cap
  void TakeBack();         // that energy, as if it had never been given
  void Broadcast() const;

 private:
  struct Stock {
    int count;
    DateTime next;
  };

  TimeSpan Interval() const { return TimeSpan::FromMinutes(_config->IncreaseEnergyMinutes); }
  Stock Now() const;
  void Save() const;

  GameEventService* _service;
  std::shared_ptr<const MetaConfig> _config;
  std::shared_ptr<EventPlayerState> _playerState;
  std::string _eventName;
};

}  // namespace vexmo::events
