/*
 * Fills the badge once from an end date and the given present time; without a date it hides and
 * leaves its contents alone.
 */
#include "shell/announcements/EventTimeLeft.h"

#include "services/time/SerializableDateTime.h"
#include "services/time/TimeExtensions.h"

namespace vexmo::shell {

void EventTimeLeft::Init(const std::string& endDate, DateTime now, const std::string& colour,
                         const std::string& header) {
  const auto end = services::SerializableDateTime::StringToDate(endDate);
  Object().SetActive(end.has_value());
  if (!end) return;
  // Starting at the day keeps leading zeros: 5 hours and 12 minutes give "0d 5h 12m".
  _time->Content = services::TimeExtensions::GetUnitsText(*end - now, 3, services::TimeUnit::Day);
  _background->SetColour(ParseColour(colour).value_or(Colour{0, 0, 0, 0}));
  _header->Content = header;
}

const Register<EventTimeLeft> registered;

}  // namespace vexmo::shell
