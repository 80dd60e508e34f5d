/*
 * Plain value records with defaults, so that a caller sets only what differs; the one function
 * here builds leaderboard parameters for a user.
 */
#pragma once

#include "backend/statistics/StatisticParameters.h"

// For features that hand a question about statistics, or its answer, around. The module itself takes none of them.
namespace vexmo::backend {

struct GetStatisticsParameters {
  std::optional<int64_t> UserId;
  std::string Suffix;
  StatisticAggregationPeriod AggregationPeriod = StatisticAggregationPeriod::AllTime;
  int AggregationPeriodOffset = 0;
  StatisticTimeType TimeType = StatisticTimeType::Utc;
};

struct GetLeaderboardsParameters {
  std::vector<StatisticName> StatisticNames;
  std::string OwnerId;
  std::string OwnerType;
  // Daily by default, unlike the AllTime of the other two parameter records.
  StatisticAggregationPeriod Retention = StatisticAggregationPeriod::Daily;
  int AboveEntriesLimit = 0;
  int BelowEntriesLimit = 0;
  int TopEntriesLimit = 0;

  static GetLeaderboardsParameters CreateForUser(int64_t userId, std::vector<StatisticName> names,
                                                 StatisticAggregationPeriod retention, int above, int below, int top) {
    const auto owner = StatisticOwner::FromUserId(userId);
    // Filled by position, so the order must match the fields: above 2, below 3 and top 10 become
    // AboveEntriesLimit 2, BelowEntriesLimit 3 and TopEntriesLimit 10. Swapped limits would still
    // compile, all being int.
    return {std::move(names), owner.Id, owner.Type, retention, above, below, top};
  }
};

struct UpdateGetRequestParameters {
  StatisticAggregationPeriod AggregationPeriod = StatisticAggregationPeriod::AllTime;
  StatisticTimeType TimeType = StatisticTimeType::Utc;
  // The backend:: is needed because the member takes the type's own name within the struct.
  std::optional<backend::StatisticOwner> StatisticOwner;
  std::optional<backend::StatisticOwner> Rival;
};

struct StatisticValue {
  int64_t Value = 0;
};

struct LeaderboardResponse {
  std::vector<LeaderboardView> Daily, Weekly, Monthly, AllTime;
};

struct UpdatedStatisticResponse {
  connector::GetUpdatedStatisticResponse GetUpdatedStatisticResponse;
  std::vector<connector::GetUpdatedLeaderboardPositionResponse> GetUpdatedLeaderboardPositionResponses;
};

}  // namespace vexmo::backend
