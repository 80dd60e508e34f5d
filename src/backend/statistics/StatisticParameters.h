#pragma once

#include "backend/statistics/StatisticClasses.h"
#include "connector/records/Statistics.h"
#include "engine/core/Promise.h"

namespace vexmo::backend {

using connector::OptionalText;

struct GetUserStatsParameters {
  StatisticSuffix Suffix;
  StatisticAggregationPeriod AggregationPeriod = StatisticAggregationPeriod::AllTime;
  int AggregationOffset = 0;
  StatisticTimeType TimeType = StatisticTimeType::Utc;
  std::optional<backend::StatisticOwner> StatisticOwner;  // none: the player
  std::optional<backend::StatisticOwner> Rival;
  bool IncludeLeaderboard = false;
};

struct GetUserStatisticLeaderboardParameters {
  OptionalText OwnerId;  // none: the player
  OptionalText OwnerType;
  StatisticAggregationPeriod Retention = StatisticAggregationPeriod::Daily;
  StatisticSuffix Suffix;
  int TopEntriesLimit = 0;
  int AboveEntriesLimit = 0;
  int BelowEntriesLimit = 0;
};

// The player's own statistics are changed; others' are the server's to change.
struct UpdateStatisticsParameters {
  StatisticSuffix Suffix;
  std::optional<StatisticOwner> Rival;
  OptionalText RequestId;  // of what must count once, whichever devices tell it
};

// What a period held before and after an update.
template <class T>
struct UpdateGetResponse {
  StatisticAggregationPeriod AggregationPeriod;
  T Before;
  T After;
};

// Statistics by their names alone, without a class.

struct StatisticGetResponse {
  int Offset = 0;
  DateTime UtcFrom;
  DateTime UtcTo;
  std::map<StatisticName, StatisticEntry> Entries;
};

struct UserStatisticsParameters {
  std::optional<int64_t> UserId;
  StatisticAggregationPeriod AggregationPeriod = StatisticAggregationPeriod::AllTime;
  int AggregationPeriodOffset = 0;
  StatisticTimeType TimeType = StatisticTimeType::StickyLocal;
  std::vector<StatisticName> StatisticNames;
};

struct UserStatisticsParametersInBatch : UserStatisticsParameters {
  std::function<void(const Promise<std::vector<StatisticGetResponse>>&)> ResultAction = [](const auto&) {};
};

struct MyStatisticUpdate {
  StatisticName Name;
  int Value = 0;
  std::optional<StatisticMetadata> Metadata;
};

}  // namespace vexmo::backend
