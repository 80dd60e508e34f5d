/*
 * Turns the time left into text, in units for offers and free tries or as a clock for countdowns.
 */
#include "economy/shop/TimeFormatHelper.h"

#include <fmt/format.h>

#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"
#include "services/time/TimeExtensions.h"

namespace vexmo::economy {

std::string TimeFormatHelper::GetShopOfferFormat(TimeSpan left) {
  return services::TimeExtensions::GetUnitsText(left, 2);
}

std::string TimeFormatHelper::GetClockFormat(TimeSpan left) {
  const std::string minutes = fmt::format("{:02}:{:02}", left.Minutes(), left.Seconds());
  // Hours stay in even at zero once there are days: 1 day, 4 minutes and 59 seconds give
  // 01:00:04:59.
  if (left.Days() > 0) return fmt::format("{:02}:{:02}:{}", left.Days(), left.Hours(), minutes);
  return left.Hours() > 0 ? fmt::format("{:02}:{}", left.Hours(), minutes) : minutes;
}

std::string TimeFormatHelper::GetFreeTryText(TimeSpan left) {
  return FillIn(services::Localisation::Text("single_mode_free_try_in"), {GetShopOfferFormat(left)});
}

}  // namespace vexmo::economy
