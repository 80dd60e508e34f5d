#pragma once

#include "social/statistics/VexmoStatisticsMethods.h"
#include "social/statistics/VexmoStatisticsMethodsV2.h"

namespace vexmo::social {

// Where screens get statistics: it knows which of the two modules answers what.
class VexmoStatisticsWrapper {
 public:
  static VexmoStatisticsMethods& UserStatisticsV1() { return VexmoStatisticsMethods::Instance(); }
  static VexmoStatisticsMethodsV2& UserStatisticsV2() { return VexmoStatisticsMethodsV2::Instance(); }

  // Anybody's counts and categories.
  static Promise<VexmoUserStatisticsClassic> GetUserStatistics(int64_t userId) {
    return UserStatisticsV2().GetUserStatistics(userId);
  }
  static Promise<std::optional<VexmoFriendsStatistics>> GetFriendsStatistics() {
    return UserStatisticsV2().GetFriendsStatistics();
  }
  // The local player's rating and rank.
  static Promise<VexmoUserStatisticsClassic> GetV1UserStatistics(int64_t userId, bool forceRefresh) {
    return UserStatisticsV1().GetUserStatistics(userId, forceRefresh);
  }
  // Another player's rating.
  static Promise<tracking::VexmoClassicRankStats> GetV2ClassicRank(int64_t userId) {
    return UserStatisticsV2().GetClassicRank(userId);
  }
};

}  // namespace vexmo::social
