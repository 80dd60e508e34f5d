/*
 * Works out a player's energy from a stored count and the time of the next refill, without a
 * running timer. Now does the reckoning for the readers, and the methods that change energy write
 * the state, then go through Save, which publishes the new values before saving.
 */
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

// Each refill counts from the one before, so that the schedule keeps its phase.
EnergyController::Stock EnergyController::Now() const {
  const DateTime now = CommonHelper::GetCurrentServerTime();
  // A negative count reads as 0, and the next refill is never more than one interval away, even if
  // the stored time lies further ahead.
  Stock stock{std::max(0, _playerState->NrEnergy), std::min(DateTime(_playerState->NextEnergy), now + Interval())};
  // With a cap of 5, 30 minutes each, 2 stored and the next due at 10:00, at 10:45 there are 4 and
  // the next comes at 11:00.
  for (; stock.count < _config->EnergyCap && stock.next <= now; stock.next = stock.next + Interval()) ++stock.count;
  return stock;
}

TimeSpan EnergyController::GetTimeUntilNextEnergy() const {
  return IsCharging() ? Now().next - CommonHelper::GetCurrentServerTime() : TimeSpan();
}

int EnergyController::GetTimeUntilFullReplenish() const {
  return ToInt(GetTimeUntilNextEnergy().TotalSeconds()) +
         ToInt(Interval().TotalSeconds() * (_config->EnergyCap - Energy() - 1));
}

void EnergyController::UseEnergy() {
  const Stock stock = Now();
  // At the cap the stored time may be long past and would refill at once, so a new interval starts
  // now.
  const bool isFull = stock.count >= _config->EnergyCap;
  _playerState->NrEnergy = stock.count - 1;
  _playerState->NextEnergy = (isFull ? CommonHelper::GetCurrentServerTime() + Interval() : stock.next).Ticks();
  Save();
}

void EnergyController::ReimburseEnergy() {
  // While charging, the stored time still yields the refills since then, so only the stored count
  // grows; adding to Energy() would count them twice.
  _playerState->NrEnergy = IsCharging() ? _playerState->NrEnergy + 1 : Energy() + 1;
  Save();
}

void EnergyController::TakeBack() {
  --_playerState->NrEnergy;
  Save();
}

void EnergyController::Save() const {
  Broadcast();
  if (_service) _service->SavePlayerState();
}

void EnergyController::Broadcast() const {
  services::Broadcaster::Publish(EnergyUpdated{{}, Energy(), _config->EnergyCap, GetTimeUntilNextEnergy()});
}

}  // namespace vexmo::events
