/*
 * Redraws the energy icons and the countdown from each EnergyUpdated message. It asks for nothing
 * itself, so it shows a state only after someone has broadcast one.
 */
#include "events/energy/EventEnergyBar.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Template.h"
#include "events/energy/EnergyController.h"
#include "services/bus/Broadcaster.h"
#include "services/time/TimeExtensions.h"

namespace vexmo::events {

void EventEnergyBar::Awake() {
  services::Broadcaster::Subscribe<EnergyUpdated>().Do({this, &EventEnergyBar::OnEnergyUpdated});
}

void EventEnergyBar::OnEnergyUpdated(const EnergyUpdated& energy) {
  // The check for an empty list matters if the maximum is negative: the size would stay above it
  // and back() would have no icon.
  for (; !_icons.empty() && std::ssize(_icons) > energy.MaxEnergy; _icons.pop_back()) _icons.back()->Object().Destroy();
  while (std::ssize(_icons) < energy.MaxEnergy) _icons.push_back(Instantiate(*_iconTemplate, _iconContainer));
  // With 3 of 5 left, icons 0 to 2 are solid and 3 and 4 are faded. Energy beyond the cap adds no
  // icon.
  for (int index = 0; index < std::ssize(_icons); ++index)
    _icons[index]->SetAlpha(index < energy.EnergyLeft ? 1 : 0.5f);
  using services::TimeExtensions, services::TimeUnit;
  const TimeSpan left = energy.TimeUntilNextEnergy;
  _timeText->Content = left > TimeSpan() ? TimeExtensions::GetUnitsText(left, 2, TimeUnit::Minute) : "";
  _timeText->Object().SetActive(left > TimeSpan());
}

const Register<EventEnergyBar> registered;

}  // namespace vexmo::events
