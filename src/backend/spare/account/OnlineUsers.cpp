/*
 * Converts between the game's types for online players and the connector's records: a request is
 * written out with its names as text, and an answer is read back into entries that can be found by
 * name.
 */
#include "backend/spare/account/OnlineUsers.h"

#include "backend/statistics/StatisticMethodHelpers.h"

namespace vexmo::backend {

connector::FindOnlineUsersStatisticsRequest OnlineUserStatisticsRequest::ToRecord() const {
  connector::FindOnlineUsersStatisticsRequest record;
  for (const StatisticName& name : StatisticNames) record.statisticNames.push_back(name.ToString());
  record.aggregation = NameOf(StatisticAggregationPeriod);
  return record;
}

UserWithStatEntries::UserWithStatEntries(const connector::UserWithStats& found) : User(found.user) {
  for (const connector::GetStatisticsEntry& each : found.statisticEntries.Items()) {
    StatisticEntries.push_back(StatisticEntry::Create(int(each.value), ToMetadata(each.metadata)));
    // Create is given no name, so it is set on the entry just added; EntryForName compares against
    // it.
    StatisticEntries.back().Name = StatisticName::FromName(each.name);
  }
}

const StatisticEntry* UserWithStatEntries::EntryForName(const StatisticName& name) const {
  for (const StatisticEntry& entry : StatisticEntries)
    if (entry.Name == name) return &entry;
  // With two entries of one name the loop has already returned the first.
  return nullptr;
}

}  // namespace vexmo::backend
