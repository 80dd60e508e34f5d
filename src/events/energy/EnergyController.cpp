#include "events/energy/EnergyController.h"

#include "events/framework/GameEventService.h"
#include "services/bus/Broadcaster.h"
#include "services/time/CommonHelper.h"

namespace vexmo::events {

using services::CommonHelper;

EnergyController::EnergyController(GameEventService* service, std::shared_ptr<const MetaConfig> config,
                                   std::shared_ptr<EventPlayerState> playerState, std::string eventName)
    : _service(service),
      _config(std::move(config)),
      _playerState(std::move(playerState)),
      _eventName(std::move(eventName)) {}

TimeSpan EnergyController::GetTimeUntilNextEnergy() const {
  return IsCharging() ? DateTime(_playerState->NextEnergy) - CommonHelper::GetCurrentServerTime() : TimeSpan();
}

int EnergyController::GetTimeUntilFullReplenish() const {
  return ToInt(GetTimeUntilNextEnergy().TotalSeconds()) +
         ToInt(Interval().TotalSeconds() * (_config->EnergyCap - Energy() - 1));
}

bool EnergyController::UpdateEnergy(bool forceBroadcast) {
  const bool wasCharging = IsCharging();
  const int before = Energy();
  // Each refill counts from the one before, so that the schedule keeps its phase.
  while (IsCharging() && GetTimeUntilNextEnergy() <= TimeSpan()) {
    ++_playerState->NrEnergy;
    _playerState->NextEnergy = (DateTime(_playerState->NextEnergy) + Interval()).Ticks();
  }
  const bool hasRefilled = Energy() > before;
  if (hasRefilled) Save();
  if (wasCharging || forceBroadcast) Broadcast();
  return hasRefilled;
}

void EnergyController::UseEnergy() {
  if (!IsCharging()) _playerState->NextEnergy = (CommonHelper::GetCurrentServerTime() + Interval()).Ticks();
  Change(-1);
}

void EnergyController::ReimburseEnergy() { Change(+1); }

void EnergyController::Change(int by) {
  _playerState->NrEnergy += by;
  Broadcast();
  Save();
}

void EnergyController::Save() const {
  if (_service) _service->SavePlayerState();
}

void EnergyController::Broadcast() const {
  services::Broadcaster::Publish(EnergyUpdated{{}, Energy(), _config->EnergyCap, GetTimeUntilNextEnergy()});
}

}  // namespace vexmo::events
