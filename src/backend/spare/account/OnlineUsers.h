/*
 * Declares what to ask about players who are online and what comes back for each of them.
 */
#pragma once

#include "backend/statistics/StatisticClasses.h"
#include "connector/records/OtherUsers.h"

namespace vexmo::backend {

// What is wanted of each player who is online.
struct OnlineUserStatisticsRequest {
  std::vector<StatisticName> StatisticNames;
  backend::StatisticAggregationPeriod StatisticAggregationPeriod{};

  connector::FindOnlineUsersStatisticsRequest ToRecord() const;
};

struct UserWithStatEntries {
  connector::User User;
  std::vector<StatisticEntry> StatisticEntries;

  explicit UserWithStatEntries(const connector::UserWithStats& found);
  // The pointer leads into StatisticEntries, so it holds only while this object lives and its list
  // is unchanged.
  const StatisticEntry* EntryForName(const StatisticName& name) const;
};

}  // namespace vexmo::backend
