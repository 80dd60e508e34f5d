#include "economy/shop/TimeFormatHelper.h"

#include <fmt/format.h>

#include "services/texts/Localisation.h"

namespace vexmo::economy {

std::string TimeFormatHelper::GetShopOfferFormat(TimeSpan left) {
  using services::Localisation;
  left = std::max(left, TimeSpan());
  const std::string days = std::to_string(left.Days()) + Localisation::Text("GENERAL_SHORT_DAY"),
                    hours = std::to_string(left.Hours()) + Localisation::Text("GENERAL_SHORT_HOUR"),
                    minutes = std::to_string(left.Minutes()) + Localisation::Text("GENERAL_SHORT_MINUTE"),
                    seconds = std::to_string(left.Seconds()) + Localisation::Text("GENERAL_SHORT_SECOND");
  if (left.Days() > 0) return days + " " + hours;
  if (left.Hours() > 0) return hours + " " + minutes;
  return left.Minutes() > 0 ? minutes + " " + seconds : seconds;
}

std::string TimeFormatHelper::GetClockFormat(TimeSpan left) {
  const std::string minutes = fmt::format("{:02}:{:02}", left.Minutes(), left.Seconds());
  if (left.Days() > 0) return fmt::format("{:02}:{:02}:{}", left.Days(), left.Hours(), minutes);
  return left.Hours() > 0 ? fmt::format("{:02}:{}", left.Hours(), minutes) : minutes;
}

}  // namespace vexmo::economy
