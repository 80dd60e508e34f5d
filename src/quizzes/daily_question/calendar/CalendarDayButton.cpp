/*
 * Shows one day of the calendar by switching markers and colours, and turns those same markers
 * back into the words for a screen reader. No state is stored besides: State reads only what
 * SetState and Close have left active.
 */
#include "quizzes/daily_question/calendar/CalendarDayButton.h"

#include "services/texts/Localisation.h"

namespace vexmo::quizzes {

void CalendarDayButton::Init(std::string label, Action<> onClick) {
  _label->Content = std::move(label);
  _button->OnClick.Add(std::move(onClick));
}

void CalendarDayButton::SetState(CalendarDayButtonState state, bool isReplayEnabled) {
  using enum CalendarDayButtonState;
  // A lost day can be played again only with replay enabled, an unfinished old one regardless of
  // it.
  const bool needsVideo = state == OldUnfinished || (state == FinishedLose && isReplayEnabled);
  _button->SetInteractable(state == Current || needsVideo);
  _currentMarker->SetActive(state == Current);
  _replayMarker->SetActive(needsVideo);
  _winMarker->SetActive(state == FinishedWin);
  _loseMarker->SetActive(state == FinishedLose);
  // Throws std::out_of_range when _looks has fewer entries than there are states.
  _background->SetColour(_looks.at(size_t(state)).Ground);
  _label->SetColour(_looks.at(size_t(state)).Text);
}

std::string CalendarDayButton::State() const {
  using services::Localisation;
  if (_winMarker->IsActive()) return Localisation::Text("GENERAL_CORRECT");
  if (_currentMarker->IsActive()) return Localisation::Text("daily_question_answer_now");
  // Upcoming and Inactive end here, as does a lost day without replay, so nothing is spoken for
  // them.
  if (!_replayMarker->IsActive()) return {};
  return Localisation::Text(_loseMarker->IsActive() ? "daily_question_replay" : "daily_question_catch_up");
}

void CalendarDayButton::Close() {
  _button->SetInteractable(false);
  _replayMarker->SetActive(false);
}

const Register<CalendarDayButton> registered;

}  // namespace vexmo::quizzes
