#include "shell/announcements/EventTimeLeft.h"

#include "services/texts/Localisation.h"
#include "services/time/SerializableDateTime.h"

namespace vexmo::shell {

const RegisterComponent<EventTimeLeft> eventTimeLeft("EventTimeLeft");

void EventTimeLeft::Init(const std::string& endDate, DateTime now, const std::string& colour,
                         const std::string& header) {
  using services::Localisation;
  const auto end = services::SerializableDateTime::StringToDate(endDate);
  Object().SetActive(end.has_value());
  if (!end) return;
  const TimeSpan left = std::max(TimeSpan(), *end - now);
  _time->Content =
      fmt::format("{}{} {}{} {}{}", left.Days(), Localisation::Text("GENERAL_SHORT_DAY"), left.Hours(),
                  Localisation::Text("GENERAL_SHORT_HOUR"), left.Minutes(), Localisation::Text("GENERAL_SHORT_MINUTE"));
  _background->SetColour(ParseColour(colour).value_or(Colour{0, 0, 0, 0}));
  _header->Content = header;
}

}  // namespace vexmo::shell
