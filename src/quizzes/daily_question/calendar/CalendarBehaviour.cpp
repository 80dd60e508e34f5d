/*
 * Draws one month as a grid of day buttons, whose states come from the date and the service's
 * answers. Init and UpdateUI lead to LoadMonth, which clears and rebuilds the whole grid; Previous
 * and Next call it for a neighbouring month. LoadMonth keeps _shownMonth as a first day, so months
 * can be compared as plain dates.
 */
#include "quizzes/daily_question/calendar/CalendarBehaviour.h"

#include "engine/core/Culture.h"
#include "engine/objects/Template.h"
#include "quizzes/daily_question/DailyQuestionService.h"
#include "services/extensions/StringExtensions.h"
#include "services/time/CommonHelper.h"

namespace vexmo::quizzes {
namespace {

// On the 15th this adds 1 - 15 = -14 days. The time is cut off as well, so two dates of one month
// give equal values.
DateTime MonthOf(DateTime date) { return date.Date().AddDays(1 - date.Day()); }

CalendarDayButtonState StateOf(DateTime date, DateTime start, const std::vector<DailyQuestionState>& answers) {
  using enum CalendarDayButtonState;
  if (date < start.Date() || MonthOf(date) != MonthOf(start)) return Upcoming;
  const auto day = size_t((date - start.Date()).Days());
  // An answer decides before the date does, so today's button shows its result once played.
  if (day < answers.size() && answers[day] > DailyQuestionState::NotPlayed)
    return answers[day] == DailyQuestionState::Correct ? FinishedWin : FinishedLose;
  if (date == services::CommonHelper::Today()) return Current;
  return date < services::CommonHelper::Today() ? OldUnfinished : Upcoming;
}

}  // namespace

void CalendarBehaviour::Init(DateTime startDate, Action<DateTime> onDateClick) {
  _startDate = startDate;
  _onDateClick = std::move(onDateClick);
  // Cleared so that UpdateUI draws even if the day and the answers are unchanged.
  _shownDay = {};
  UpdateUI();
}

void CalendarBehaviour::UpdateUI() {
  const DateTime today = services::CommonHelper::Today();
  auto answers = DailyQuestionService::Instance().GetQuestionStates();
  // Without a new day or answer the grid stays, and with it the month the player has turned to; a
  // rebuild goes back to the start month.
  if (_shownDay == today && _shownAnswers == answers) return;
  _shownDay = today;
  _shownAnswers = std::move(answers);
  LoadMonth(_startDate);
}

void CalendarBehaviour::Previous() {
  if (_shownMonth != MonthOf(_startDate)) LoadMonth(_shownMonth.AddMonths(-1));
}

void CalendarBehaviour::Next() {
  if (_shownMonth != MonthOf(services::CommonHelper::Today())) LoadMonth(_shownMonth.AddMonths(1));
}

void CalendarBehaviour::LoadMonth(DateTime date) {
  _shownMonth = MonthOf(date);
  _title->Content = services::Capitalize(Culture::MonthName(date.Month()));
  _previousButton->SetActive(_shownMonth > MonthOf(_startDate));
  _nextButton->SetActive(_shownMonth < MonthOf(services::CommonHelper::Today()));
  for (const auto& row : {_weekdays, _days})
    for (GameObject* cell : row->Children()) cell->DestroyAtOnce();
  AddWeekdays();
  AddDays();
}

void CalendarBehaviour::AddWeekdays() {
  const auto names = Culture::ShortestDayNames();
  for (int column = 0; column < DAYS_IN_WEEK; ++column)
    Instantiate(*_weekdayTemplate, _weekdays).Content =
        names[size_t(Culture::FirstDayOfWeek() + column) % names.size()];
}

void CalendarBehaviour::AddDays() {
  DailyQuestionService& service = DailyQuestionService::Instance();
  const auto answers = service.GetQuestionStates();
  // Adding a week keeps the remainder from going negative: a month starting on day 0 in a week
  // starting on day 1 gives (0 - 1 + 7) % 7 = 6 cells before the 1st.
  const int offset = (_shownMonth.DayOfWeek() - Culture::FirstDayOfWeek() + DAYS_IN_WEEK) % DAYS_IN_WEEK;
  for (int cell = 0; cell < DAYS_IN_WEEK * MAX_WEEKS_IN_MONTH; ++cell) {
    const DateTime date = _shownMonth.AddDays(cell - offset);
    CalendarDayButton& button = Instantiate(*_dayTemplate, _days);
    // Judged by the first date of the row: with an offset of 2, cell 35 is 33 days after the 1st,
    // so that row is hidden.
    button.Object().SetActive(MonthOf(date.AddDays(-(cell % DAYS_IN_WEEK))) <= _shownMonth);  // no weeks after it
    if (MonthOf(date) != _shownMonth) {
      button.Init("-", {});
      button.SetState(CalendarDayButtonState::Inactive, false);
      continue;
    }
    button.Object().Name = fmt::format("Day{}", date.Day());
    button.Init(std::to_string(date.Day()), {this, [this, date] { _onDateClick(date); }});
    button.SetState(StateOf(date, _startDate, answers), service.IsReplayEnabled());
    if (_shownMonth != MonthOf(services::CommonHelper::Today())) button.Close();
  }
}

const Register<CalendarBehaviour> registered;

}  // namespace vexmo::quizzes
