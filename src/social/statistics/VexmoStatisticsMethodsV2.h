#pragma once

#include "backend/VantorMethods.h"
#include "social/statistics/VexmoFriendsStatistics.h"
#include "social/statistics/VexmoUserStatisticsClassic.h"
#include "tracking/counters/StatisticSets.h"

namespace vexmo::social {

// Reads the server's standard counters into the records that screens show. Nothing is kept between two calls.
class VexmoStatisticsMethodsV2 : public backend::VantorMethods {
 public:
  static VexmoStatisticsMethodsV2& Instance();

  Promise<VexmoUserStatisticsClassic> GetUserStatistics(int64_t userId);  // without rating and rank
  Promise<tracking::VexmoClassicRankStats> GetClassicRank(int64_t userId);
  // None without friends, or when their results can't be read.
  Promise<std::optional<VexmoFriendsStatistics>> GetFriendsStatistics();

  static VexmoUserStatisticsClassic ToRecord(const tracking::VexmoUserStats& stats);
};

}  // namespace vexmo::social
