/*
 * Turns the states of a question series into calls on a timer: PreGame stops and hides it at once,
 * TransitionIn fades it in full, Playing starts it, AnswerSelected stops it and TransitionOut
 * fades it out.
 */
#include "questions/modular/TimerModule.h"

namespace vexmo::questions {

namespace {

constexpr float AnswerSeconds = 20;
constexpr float FadeSeconds = 0.7f;

}  // namespace

void TimerModule::Show() {
  _timerController->ResetUI();
  _timerController->SetActive(true, true, FadeSeconds);
}

void TimerModule::Hide() { _timerController->SetActive(false, true, FadeSeconds); }

void TimerModule::OnStateChange(const QuestionData& data) {
  using enum QuestionContainerState;
  switch (data.State) {
    case PreGame:
      _timerController->StopTimer();
      return _timerController->SetActive(false);
    case Playing:
      // Playing reached from any other state must not start the count afresh.
      if (data.PreviousState == TransitionIn) _timerController->StartTimer(AnswerSeconds);
      return;
    case AnswerSelected:
      return _timerController->StopTimer();
    case TransitionOut:
      return Hide();
    case TransitionIn:
      return Show();
    default:
      return;
  }
}

const Register<TimerModule> registered;

}  // namespace vexmo::questions
