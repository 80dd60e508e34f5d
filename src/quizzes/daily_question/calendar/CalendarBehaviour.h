#pragma once

#include "engine/core/DateTime.h"
#include "quizzes/daily_question/DailyQuestionConfig.h"
#include "quizzes/daily_question/calendar/CalendarDayButton.h"

namespace vexmo::quizzes {

// A month of day buttons, laid out as the player's culture does it. All dates are local.
class CalendarBehaviour : public Component {
 public:
  static constexpr int DAYS_IN_WEEK = 7;
  static constexpr int MAX_WEEKS_IN_MONTH = 6;

  void Init(DateTime startDate, Action<DateTime> onDateClick);
  void UpdateUI();
  void Previous();  // no further than the start
  void Next();      // no further than today

  static constexpr auto Fields() {
    using C = CalendarBehaviour;
    return FieldTable(Field("weekday", &C::_weekdayTemplate), Field("day", &C::_dayTemplate),
                      Field("title", &C::_title), Field("weekdays", &C::_weekdays), Field("days", &C::_days),
                      Field("previous", &C::_previousButton), Field("next", &C::_nextButton));
  }
  static constexpr auto Methods() {
    return MethodTable(Method("Previous", &CalendarBehaviour::Previous), Method("Next", &CalendarBehaviour::Next));
  }

 private:
  void LoadMonth(DateTime date);
  void AddWeekdays();
  void AddDays();

  Ref<Text> _weekdayTemplate, _title;
  Ref<CalendarDayButton> _dayTemplate;
  Ref<GameObject> _weekdays, _days;
  Ref<GameObject> _previousButton, _nextButton;  // shown where they lead somewhere
  DateTime _shownMonth;                          // its first day
  DateTime _startDate, _shownDay;
  std::vector<DailyQuestionState> _shownAnswers;
  Action<DateTime> _onDateClick;
};

}  // namespace vexmo::quizzes
