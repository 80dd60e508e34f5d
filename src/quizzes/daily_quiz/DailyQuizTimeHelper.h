#pragma once

#include <optional>

#include "services/time/CommonHelper.h"

namespace vexmo::quizzes {

// The daily quiz's days are the server's.
class DailyQuizTimeHelper {
 public:
  static DateTime GetServerTime() { return services::CommonHelper::GetCurrentServerTime().WithKind(DateTimeKind::Utc); }
  // Today. A later day counts too: the clock may have been put back.
  static bool TierActive(std::optional<DateTime> date) { return date && date->Date() >= GetServerTime().Date(); }
  static bool UnderOneDaySinceFirstTry(std::optional<DateTime> date) { return TierActive(date); }
};

}  // namespace vexmo::quizzes
