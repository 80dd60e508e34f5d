/*
 * Carries data between the server's records and the statistic classes. For a read, StatisticValues
 * sorts one period's entries by name, and CreateInstance copies them into a new T through the
 * accessors that T::Statistics() lists. For an update, the answer is first searched for the wanted
 * period, then a Before and an After instance are built and their leaderboards filled in.
 * FindQuery ties an answer back to the question it belongs to, so that callers can look up their
 * own parameters.
 */
#pragma once

#include <algorithm>

#include "backend/statistics/StatisticParameters.h"

// How the server's answers become statistic classes. What doesn't fit a class throws.
namespace vexmo::backend {

// The result can be none, which ToEntry replaces with empty metadata.
std::optional<StatisticMetadata> ToMetadata(const SingleOrArray<connector::KeyValue>& pairs);

// Throws std::invalid_argument without one.
void RequireRival(const std::optional<StatisticOwner>& rival);
// The rival belongs only to statistics that are kept against one: a transaction passes
// std::nullopt for the others.
connector::UpdateStatisticEntry ToUpdate(const StatisticName& name, const StatisticEntry& change,
                                         const std::optional<StatisticOwner>& rival = {},
                                         const std::optional<StatFetchOptions>& fetchOptions = {});

// What the server has for one period, by name.
class StatisticValues {
 public:
  explicit StatisticValues(const connector::GetStatisticsAggregation& aggregation);

  // Empty, with a line in the log, when the server left it out.
  StatisticEntry Get(const Stat& stat, const std::string& suffix) const;

 private:
  using Entries = std::map<StatisticName, connector::GetStatisticsEntry>;
  static std::optional<Entries> ByName(const SingleOrArray<connector::GetStatisticsEntry>& entries);

  // Two maps, as one map could hold only one entry under a name. The request keeps the two lists
  // of names apart in the same way.
  std::optional<Entries> _entries, _rivalryEntries;
};

// Sets only what describes the period. The statistics and leaderboards stay as T's constructor
// leaves them, for the caller to fill. From and to are milliseconds since 1970.
template <std::derived_from<Stats> T>
T CreateInstance(StatisticAggregationPeriod period, const std::string& suffix, int64_t from, int64_t to, int offset) {
  T instance;
  instance.AggregationPeriod = period;
  instance.Suffix = suffix;
  instance.From = DateTime::FromEpochMilliseconds(from);
  instance.To = DateTime::FromEpochMilliseconds(to);
  instance.Offset = offset;
  return instance;
}

// The offset is an argument because callers differ: a read passes the one of the period in the
// answer, an update passes 0.
template <std::derived_from<Stats> T>
T CreateInstance(StatisticAggregationPeriod period, const std::string& suffix,
                 const connector::GetStatisticsAggregation& aggregation, int offset) {
  T instance = CreateInstance<T>(period, suffix, aggregation.from, aggregation.to, offset);
  const StatisticValues values(aggregation);
  for (const auto& stat : T::Statistics()) stat.PropertyAccessor(instance) = values.Get(stat, suffix);
  return instance;
}

LeaderboardView FindLeaderboard(const SingleOrArray<connector::StatisticLeaderboard>& leaderboards,
                                const std::string& retention, const StatisticName& name);

// The question that the answer at this place repeats: the very same one, mostly at the same place, else the first that
// fits.
template <class Query, class Fits>
size_t FindQuery(const std::vector<Query>& asked, size_t place, const Query& repeated, const Fits& fits) {
  const auto isSame = [text = ToText(repeated)](const Query& query) { return ToText(query) == text; };
  // Looking here first keeps equal questions apart. If questions 0 and 1 are the same, the answer
  // at place 1 gets 1, where the search below would give 0 for both.
  if (place < asked.size() && isSame(asked[place])) return place;
  auto found = std::ranges::find_if(asked, isSame);
  // The looser test comes last, so that a question that merely fits can't win over one that is the
  // same further down the list.
  if (found == asked.end()) found = std::ranges::find_if(asked, fits);
  if (found == asked.end()) throw std::runtime_error("the server answers what it wasn't asked: " + ToText(repeated));
  // It's a valid index into asked. Callers use it on their parameters too, so those must have the
  // same order and length as asked.
  return size_t(found - asked.begin());
}

const connector::GetUpdatedStatisticResponse& FindStatisticChange(const connector::UpdateStatisticsResponse& answer,
                                                                  StatisticAggregationPeriod period);
// None when the answer has no positions at all.
const connector::GetUpdatedLeaderboardPositionResponse* FindMatchingLeaderboardPositionResponse(
    const connector::UpdateStatisticsResponse& answer, StatisticAggregationPeriod period, const std::string& prefix);
// Called twice for a change, with the position before and the one after, so one change gives two
// views of a board.
LeaderboardView GetLeaderboardViewFromResponse(const connector::GetUpdatedLeaderboardPositionResponse& change,
                                               const std::optional<connector::LeaderboardPositionResponse>& position);

// Both instances come from the same change and carry the period and suffix that were asked for. A
// change that lacks its before or its after makes value() throw, so no half-filled response gets
// out.
template <std::derived_from<Stats> T>
UpdateGetResponse<T> CreateStatsInstanceForAggregationFromResponse(const connector::UpdateStatisticsResponse& answer,
                                                                   StatisticAggregationPeriod period,
                                                                   const std::string& suffix) {
  const auto& change = FindStatisticChange(answer, period);
  UpdateGetResponse<T> response{period, CreateInstance<T>(period, suffix, change.before.value(), 0),
                                CreateInstance<T>(period, suffix, change.after.value(), 0)};
  for (const auto& leaderboard : Stats::LeaderboardsOf<T>()) {
    const auto* position = FindMatchingLeaderboardPositionResponse(answer, period, leaderboard.Prefix);
    // Without positions the board's member keeps its default in both Before and After, and the
    // statistics are still returned.
    if (!position) continue;
    leaderboard.PropertyAccessor(response.Before) = GetLeaderboardViewFromResponse(*position, position->before);
    leaderboard.PropertyAccessor(response.After) = GetLeaderboardViewFromResponse(*position, position->after);
  }
  return response;
}

// The periods are taken from the answer, not from the caller: the retention text of a change is
// parsed to the enum, which then serves to look the change up. The responses keep the order of the
// answer.
template <std::derived_from<Stats> T>
std::vector<UpdateGetResponse<T>> CreateStatsInstancesFromUpdateStatisticsResponse(
    const connector::UpdateStatisticsResponse& answer, const std::string& suffix) {
  std::vector<UpdateGetResponse<T>> responses;
  for (const auto& change : answer.getUpdatedStatisticResponses.Items())
    responses.push_back(CreateStatsInstanceForAggregationFromResponse<T>(
        answer, ParseEnum<StatisticAggregationPeriod>(change.after.value().retention), suffix));
  return responses;
}

}  // namespace vexmo::backend
