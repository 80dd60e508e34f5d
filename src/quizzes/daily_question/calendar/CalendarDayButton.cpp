#include "quizzes/daily_question/calendar/CalendarDayButton.h"

namespace vexmo::quizzes {

const RegisterComponent<CalendarDayButton> calendarDayButton("CalendarDayButton");

void CalendarDayButton::Init(std::string label, Action<> onClick) {
  _label->Content = std::move(label);
  _button->OnClick.Add(std::move(onClick));
}

void CalendarDayButton::SetState(CalendarDayButtonState state, bool isReplayEnabled) {
  using enum CalendarDayButtonState;
  const bool needsVideo = state == OldUnfinished || (state == FinishedLose && isReplayEnabled);
  _button->SetInteractable(state == Current || needsVideo);
  _currentMarker->SetActive(state == Current);
  _replayMarker->SetActive(needsVideo);
  _winMarker->SetActive(state == FinishedWin);
  _loseMarker->SetActive(state == FinishedLose);
  _background->SetColour(_looks.at(size_t(state)).Ground);
  _label->SetColour(_looks.at(size_t(state)).Text);
}

void CalendarDayButton::Close() {
  _button->SetInteractable(false);
  _replayMarker->SetActive(false);
}

}  // namespace vexmo::quizzes
