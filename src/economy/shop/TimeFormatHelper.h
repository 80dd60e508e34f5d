#pragma once

#include <string>

#include "engine/core/TimeSpan.h"

namespace vexmo::economy {

class TimeFormatHelper {
 public:
  static std::string GetShopOfferFormat(TimeSpan left);  // the two largest units: "1d 0h", "59s"
  static std::string GetClockFormat(TimeSpan left);      // "04:59", with hours and days where there are any
  static std::string GetFreeTryText(TimeSpan left);      // "Free try in 4m 59s"
};

}  // namespace vexmo::economy
