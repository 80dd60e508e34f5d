#pragma once

#include <map>
#include <optional>

#include "backend/statistics/StatisticName.h"
#include "engine/core/DateTime.h"

namespace vexmo::backend {

struct StatisticEntry;

enum class StatisticAggregateType { Add, Set, Max, Min, Avg, Streak };

// How two values of one statistic become one.
using StatisticAggregateTypeImpl = StatisticEntry (*)(const StatisticEntry& left, const StatisticEntry& right);
StatisticAggregateTypeImpl GetImpl(StatisticAggregateType type);  // throws when there is no such type

using StatisticMetadata = std::map<std::string, std::string>;

// A value of a statistic, or a change of it, which has neither name nor rule until it is added to one.
struct StatisticEntry {
  std::optional<StatisticName> Name;
  StatisticAggregateTypeImpl AggregateTypeImpl = nullptr;
  int Value = 0;
  DateTime LastUpdate;
  int64_t Updates = 0;                        // folded into the value
  std::optional<StatisticMetadata> Metadata;  // a streak keeps its best run here
  bool Null = false;                          // there is no value yet

  static StatisticEntry Create(int value, std::optional<StatisticMetadata> metadata = {});
  static StatisticEntry CreateZero(std::optional<StatisticMetadata> metadata = {});
  static StatisticEntry CreateOne(std::optional<StatisticMetadata> metadata = {});
  std::string ToString() const;

  friend bool operator==(const StatisticEntry& a, const StatisticEntry& b);
  // By the left one's rule, unless one of them is empty.
  friend StatisticEntry operator+(const StatisticEntry& left, const StatisticEntry& right);
};

}  // namespace vexmo::backend
