#include "questions/timer/TimerLabel.h"

#include "questions/timer/TimerController.h"

namespace vexmo::questions {

const RegisterComponent<TimerLabel> timerLabel("TimerLabel");

void TimerLabel::Awake() {
  if (auto* controller = GetComponent<TimerController>()) controller->OnTimerUpdated.Add({this, &TimerLabel::Show});
}

void TimerLabel::Show(float normalizedTime) { SetText(std::to_string(Min + int(std::ceil(Max * normalizedTime)))); }

}  // namespace vexmo::questions
