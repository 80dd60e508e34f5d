#include "economy/shop/TimeFormatHelper.h"

#include <fmt/format.h>

#include "services/time/TimeExtensions.h"

namespace vexmo::economy {

std::string TimeFormatHelper::GetShopOfferFormat(TimeSpan left) {
  return services::TimeExtensions::GetUnitsText(left, 2);
}

std::string TimeFormatHelper::GetClockFormat(TimeSpan left) {
  const std::string minutes = fmt::format("{:02}:{:02}", left.Minutes(), left.Seconds());
  if (left.Days() > 0) return fmt::format("{:02}:{:02}:{}", left.Days(), left.Hours(), minutes);
  return left.Hours() > 0 ? fmt::format("{:02}:{}", left.Hours(), minutes) : minutes;
}

}  // namespace vexmo::economy
