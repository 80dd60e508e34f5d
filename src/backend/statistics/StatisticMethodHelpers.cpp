/*
 * Translates between the game's statistics and the connector's messages. ToUpdate builds the
 * message for a change, StatisticValues indexes the values of an answer by name, and the Find
 * functions pick the matching leaderboard or change out of an answer. Parts that an answer must
 * have are enforced with a std::runtime_error, mostly through FailWithout. A single statistic that
 * is absent is milder: Get logs it and returns an empty entry.
 */
#include "backend/statistics/StatisticMethodHelpers.h"

namespace vexmo::backend {

using namespace connector;

namespace {
constexpr std::string_view Tag = "StatisticMethods";

// As this never returns, the functions that search an answer may end with it instead of a return
// value.
[[noreturn]] void FailWithout(const std::string& what) {
  throw std::runtime_error("the server's answer lacks " + what);
}
}  // namespace

// Absent pairs stay absent, while an empty list becomes an empty map. When a key comes twice, the
// later value wins.
std::optional<StatisticMetadata> ToMetadata(const SingleOrArray<KeyValue>& pairs) {
  if (!pairs) return std::nullopt;
  StatisticMetadata metadata;
  for (const auto& [key, value] : *pairs) metadata[key] = value.value_or("");
  return metadata;
}

void RequireRival(const std::optional<StatisticOwner>& rival) {
  if (!rival) throw std::invalid_argument("rival definitions found, but no rival statistic owner is set on parameters");
}

// The name is taken from the argument, not from the change, which may have none. The change's time
// and count of updates aren't put into the message.
UpdateStatisticEntry ToUpdate(const StatisticName& name, const StatisticEntry& change,
                              const std::optional<StatisticOwner>& rival,
                              const std::optional<StatFetchOptions>& fetchOptions) {
  UpdateStatisticEntry update;
  update.name = name.ToString();
  update.value = change.Value;
  if (rival) {
    update.rivalType = rival->Type;
    update.rivalId = rival->Id;
  }
  // Created before the loop, so that empty metadata is sent as an empty list and the push_back
  // below has a list to fill.
  if (change.Metadata) update.metadata.emplace();
  for (const auto& [key, value] : change.Metadata.value_or(StatisticMetadata()))
    update.metadata->push_back({key, value});
  // Without options the query stays unset.
  if (fetchOptions) {
    auto& query = update.responseQuery.emplace();
    query.timeType = NameOf(fetchOptions->TimeType);
    for (const auto period : fetchOptions->Aggregations) query.aggregations.emplace_back(NameOf(period));
    query.statisticChangesInResponse = fetchOptions->FetchStatisticUpdates;
    query.leaderboardChangesInResponse = fetchOptions->FetchLeaderboardUpdates;
  }
  return update;
}

StatisticValues::StatisticValues(const GetStatisticsAggregation& aggregation)
    : _entries(ByName(aggregation.entries)), _rivalryEntries(ByName(aggregation.rivalryEntries)) {
  // Only the plain statistics are required here; missing rivalry entries matter first when Get is
  // asked for one.
  if (!_entries) FailWithout("statistics");
}

std::optional<StatisticValues::Entries> StatisticValues::ByName(const SingleOrArray<GetStatisticsEntry>& entries) {
  if (!entries) return std::nullopt;
  Entries byName;
  for (const GetStatisticsEntry& entry : *entries)
    if (!byName.emplace(StatisticName::FromName(entry.name), entry).second)
      throw std::runtime_error("the server has two values for " + entry.name);
  return byName;
}

StatisticEntry StatisticValues::Get(const Stat& stat, const std::string& suffix) const {
  const auto& entries = stat.Rivalry ? _rivalryEntries : _entries;
  if (!entries) FailWithout("statistics against a rival");
  // Starts out empty but with name and rule, so even a statistic that isn't found can be returned
  // and added to.
  StatisticEntry value{.Name = stat.Name(suffix), .AggregateTypeImpl = GetImpl(stat.AggregateType), .Null = true};
  const auto found = entries->find(*value.Name);
  if (found == entries->end()) {
    Utils::LogWarning(Tag, "could not get statistic " + value.Name->ToString() +
                               ", this should not happen, the server should always return something...");
    value.LastUpdate = DateTime::FromEpochMilliseconds(0);
    return value;
  }
  const GetStatisticsEntry& entry = found->second;
  value.Value = int(entry.value);
  value.LastUpdate = DateTime::FromEpochMilliseconds(entry.lastUpdate);
  value.Updates = entry.updates;
  value.Metadata = ToMetadata(entry.metadata);
  // A value that was never updated counts as none. Otherwise its number would take part in the
  // rules: under Min a 0 would beat a first result of 7, whereas an empty entry lets the 7
  // through.
  value.Null = entry.updates < 1;
  return value;
}

LeaderboardView FindLeaderboard(const SingleOrArray<StatisticLeaderboard>& leaderboards, const std::string& retention,
                                const StatisticName& name) {
  for (const StatisticLeaderboard& each : leaderboards.Items()) {
    const auto& info = each.leaderboardInfo;
    // An entry without info can't be identified and is passed over. Both the period and the full
    // name, suffix included, have to match.
    if (!info || info->retention != retention || StatisticName::FromName(info->name) != name) continue;
    // The view then carries only the two flags, and its guarded getters throw.
    if (!each.online || !each.exists) return {each.online, each.exists};
    // The last flag is false because this is a plain read, not the outcome of an update.
    return {info, each.position, true, true, false};
  }
  FailWithout("the leaderboard of " + name.ToString());
}

const GetUpdatedStatisticResponse& FindStatisticChange(const UpdateStatisticsResponse& answer,
                                                       StatisticAggregationPeriod period) {
  // The period is read from the state after the change, so a change without one is skipped.
  for (const GetUpdatedStatisticResponse& change : answer.getUpdatedStatisticResponses.Items())
    if (change.after && change.after->retention == NameOf(period)) return change;
  FailWithout("the change of the period " + std::string(NameOf(period)));
}

const GetUpdatedLeaderboardPositionResponse* FindMatchingLeaderboardPositionResponse(
    const UpdateStatisticsResponse& answer, StatisticAggregationPeriod period, const std::string& prefix) {
  const std::string wanted = prefix + "/" + std::string(NameOf(period));
  const auto& changes = answer.getUpdatedLeaderboardPositionResponses;
  // An answer with no list at all gives a warning and null, which the caller must handle. A list
  // without a match throws further down.
  if (!changes) {
    Utils::LogWarning(Tag, "unable to find leaderboard prefix/retention: " + wanted + " in the response");
    return nullptr;
  }
  for (const GetUpdatedLeaderboardPositionResponse& change : *changes) {
    const auto& info = change.leaderboardInfo;
    // Only the prefix of the name is compared, so the first entry with this prefix and period is
    // taken whatever its suffix. The result points into the answer and must not outlive it.
    if (info && info->retention == NameOf(period) && StatisticName::FromName(info->name).Prefix == prefix)
      return &change;
  }
  FailWithout("the leaderboard of " + wanted);
}

LeaderboardView GetLeaderboardViewFromResponse(const GetUpdatedLeaderboardPositionResponse& change,
                                               const std::optional<LeaderboardPositionResponse>& position) {
  if (!change.online || !change.exists) return {change.online, change.exists};
  // A position given by the caller takes precedence over the one that came with the change.
  return {change.leaderboardInfo, position ? position : change.after, true, true, change.changed};
}

}  // namespace vexmo::backend
