/*
 * Turns a set of graphics on or off together and gives the label the colour that matches.
 */
#include "questions/timer/TimerSwitcher.h"

namespace vexmo::questions {

void TimerSwitcher::SetActive(bool active) {
  for (const Ref<Graphic>& part : _objectsToDisable) part->SetEnabled(active);
  _label->SetColour(active ? _activeLabelColor : _inactiveLabelColor);
}

const Register<TimerSwitcher> registered;

}  // namespace vexmo::questions
