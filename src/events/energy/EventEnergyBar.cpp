#include "events/energy/EventEnergyBar.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Template.h"
#include "events/energy/EnergyController.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::events {

const RegisterComponent<EventEnergyBar> eventEnergyBar("EventEnergyBar");

namespace {

std::string TimeText(TimeSpan left) {
  using Texts = services::ScriptLocalization;
  if (left <= TimeSpan()) return {};
  if (left.TotalHours() < 1)
    return fmt::format("{}{} {}{}", left.Minutes(), Texts::GENERAL_SHORT_MINUTE(), left.Seconds(),
                       Texts::GENERAL_SHORT_SECOND());
  return fmt::format("{}{} {}{}", ToInt(left.TotalHours()), Texts::GENERAL_SHORT_HOUR(), left.Minutes(),
                     Texts::GENERAL_SHORT_MINUTE());
}

}  // namespace

void EventEnergyBar::Awake() {
  services::Broadcaster::Subscribe<EnergyUpdated>().Do({this, &EventEnergyBar::OnEnergyUpdated});
}

void EventEnergyBar::OnEnergyUpdated(const EnergyUpdated& energy) {
  for (; !_icons.empty() && std::ssize(_icons) > energy.MaxEnergy; _icons.pop_back()) _icons.back()->Object().Destroy();
  while (std::ssize(_icons) < energy.MaxEnergy) _icons.push_back(Instantiate(*_iconTemplate, _iconContainer));
  for (int index = 0; index < std::ssize(_icons); ++index)
    _icons[index]->SetAlpha(index < energy.EnergyLeft ? 1 : 0.5f);
  _timeText->Content = TimeText(energy.TimeUntilNextEnergy);
  _timeText->Object().SetActive(!_timeText->Content.empty());
}

}  // namespace vexmo::events
