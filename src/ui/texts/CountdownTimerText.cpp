/*
 * Counts down to a server date by rewriting a text from a routine. Init sets the date and has to
 * come before StartCountdown, which notes the wish to run so that OnEnable can take it up again.
 * Both start through Restart, which stops the old routine first, so two never write the same text.
 * Once the date has passed, _didPass keeps Restart from running until the next Init.
 */
#include "ui/texts/CountdownTimerText.h"

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/CommonHelper.h"
#include "services/time/TimeExtensions.h"

namespace vexmo::ui {

void CountdownTimerText::CompleteTemplate() {
  if (!_text) _text = GetComponent<Text>();
}

void CountdownTimerText::Init(DateTime endDateTime, std::string prefix, std::string postfix,
                              CountdownTimeFormat timeFormat) {
  // The pending flag is left as it was: if StartCountdown was called earlier, the next OnEnable
  // starts counting to the new date.
  if (_inited) {
    CancelDelayedCalls();
    StopRoutines();
  }
  _endDateTime = endDateTime;
  _prefix = std::move(prefix);
  _postfix = std::move(postfix);
  _timeFormat = timeFormat;
  _didPass = false;
  _inited = true;
}

void CountdownTimerText::InitAsEnded() {
  Init(GetTimeNow());
  _didPass = true;
  SetText(Terms::GENERAL_ENDED());
}

void CountdownTimerText::StartCountdown(Action<> dateDidPass) {
  if (!_inited) return Log::Error("{} attempted to StartCountdown() but the timer has not been inited.", Name());
  _dateDidPass = std::move(dateDidPass);
  _pendingStartCountdownOnEnable = true;
  if (Object().IsActiveInHierarchy()) Restart();
}

void CountdownTimerText::StopCountdown() {
  if (!_inited) return;
  StopRoutines();
  _pendingStartCountdownOnEnable = false;
}

void CountdownTimerText::OnEnable() {
  if (_pendingStartCountdownOnEnable) Restart();
}

void CountdownTimerText::Restart() {
  StopRoutines();
  if (!_didPass) StartRoutine(Countdown());
}

Routine CountdownTimerText::Countdown() {
  // The time left is read anew from the server clock on each pass, so late wake-ups do not add up.
  // A date already past skips the loop and ends at once.
  for (TimeSpan remaining = GetRemaining(); remaining > TimeSpan(); remaining = GetRemaining()) {
    SetText(fmt::format("{}{}{} {}", _prefix, _prefix.empty() ? "" : " ", GetFormat(remaining), _postfix));
    co_await Seconds{1};
  }
  _didPass = true;
  SetText(Terms::GENERAL_ENDED());
  _dateDidPass();
}

DateTime CountdownTimerText::GetTimeNow() const { return services::CommonHelper::GetCurrentServerTime(); }

std::string CountdownTimerText::GetFormat(TimeSpan time) const {
  // Half goes to the even number: 2 days 14 hours (2.58) counts as 3 and shows days alone, while 2
  // days 10 hours (2.42) counts as 2 and goes on to the finer units.
  const int roundedDays = static_cast<int>(RoundHalfToEven(static_cast<float>(time.TotalDays())));
  if (_timeFormat == CountdownTimeFormat::Normal) {
    if (roundedDays >= 3) return fmt::format("{} {}", roundedDays, Terms::GENERAL_DAYS());
    // Leaves out a zero hour: 1 day and 20 minutes shows just the one day.
    if (time.Days() > 0 && time.Hours() == 0)
      return fmt::format("{} {}", time.Days(),
                         time.Days() == 1 ? services::Localisation::Text("countdown_day") : Terms::GENERAL_DAYS());
  }
  if (_timeFormat == CountdownTimeFormat::Short && roundedDays >= 3)
    return fmt::format("{}{}", roundedDays, Terms::GENERAL_SHORT_DAY());

  // Indexed by the format, so the order must follow CountdownTimeFormat: Normal takes 2, Short 1.
  constexpr int units[] = {2, 1, 3, 4};
  return services::TimeExtensions::GetUnitsText(time, units[static_cast<size_t>(_timeFormat)]);
}

void PartyEventCountdownTimerText::Init(const TimedEvent& event) {
  switch (event.GetEventState()) {
    case EventState::Active:
      return Init(event.GetAdjustedEndDateTime(), Terms::GENERAL_ENDS_IN());
    case EventState::Upcoming:
      return Init(event.GetAdjustedStartDateTime(), Terms::GENERAL_STARTS_IN());
    default:
      return InitAsEnded();
  }
}

const Register<CountdownTimerText, PartyEventCountdownTimerText> registered;

}  // namespace vexmo::ui
