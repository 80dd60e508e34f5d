#include "questions/timer/TimerSwitcher.h"

namespace vexmo::questions {

const RegisterComponent<TimerSwitcher> timerSwitcher("TimerSwitcher");

void TimerSwitcher::SetActive(bool active) {
  for (const Ref<Graphic>& part : _objectsToDisable) part->SetEnabled(active);
  _label->SetColour(active ? _activeLabelColor : _inactiveLabelColor);
}

}  // namespace vexmo::questions
