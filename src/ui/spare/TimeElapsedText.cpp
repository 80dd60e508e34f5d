/*
 * Keeps a span of time and writes it as a phrase, in days if there is at least one, else in hours,
 * else in minutes.
 */
#include "ui/spare/TimeElapsedText.h"

namespace vexmo::ui {

void TimeElapsedText::SetTimestamp(TimeSpan elapsedTime, const Colour& color) {
  _elapsedTime = elapsedTime;
  if (_textField) _textField->SetColour(color);
  UpdateTime();
}

void TimeElapsedText::UpdateTime() {
  if (!_textField) return;
  const int days = _elapsedTime.Days(), hours = _elapsedTime.Hours(), minutes = _elapsedTime.Minutes();
  // What is left over below the chosen unit is dropped: 1 day and 20 hours reads "1 day ago".
  _textField->Content = days >= 1      ? fmt::format("{} {} ago", days, days == 1 ? "day" : "days")
                        : hours >= 1   ? fmt::format("{} hours ago", hours)
                        : minutes == 0 ? "Less than a minute ago"
                                       : fmt::format("{} minutes ago", minutes + 1);
}

const Register<TimeElapsedText> registered;

}  // namespace vexmo::ui
