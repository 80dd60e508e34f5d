/*
 * Rewrites a number at each update of the timer on the same object.
 */
#include "questions/timer/TimerLabel.h"

#include "questions/timer/TimerController.h"

namespace vexmo::questions {

void TimerLabel::Awake() {
  if (auto* controller = GetComponent<TimerController>()) controller->OnTimerUpdated.Add({this, &TimerLabel::Show});
}

// Rounded up: with Max 20 and Min 0, 0.51 shows 11.
void TimerLabel::Show(float normalizedTime) { SetText(std::to_string(Min + int(std::ceil(Max * normalizedTime)))); }

const Register<TimerLabel> registered;

}  // namespace vexmo::questions
