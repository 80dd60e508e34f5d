/*
 * Offers reads of statistics and leaderboards as classes of the caller's choice, reads by name
 * alone, and updates. The templates take their names from T::Statistics() and
 * Stats::LeaderboardsOf, send one request for all parameters, and fill one or more T from each
 * entry of the answer. Since the answer arrives later, they keep copies of the parameters and
 * queries and match them with FindQuery. Updates can be sent directly or collected in a
 * transaction, which comes back to UpdateStatistics through the StatisticUpdates interface.
 */
#pragma once

#include "backend/VantorMethods.h"
#include "backend/statistics/StatisticMethodHelpers.h"
#include "backend/statistics/UpdateStatisticsTransaction.h"

namespace vexmo::backend {

// Reads and changes the statistics that the server keeps, and the leaderboards made of them. Every call is one request.
class StatisticMethods : public VantorMethods, public StatisticUpdates {
 public:
  // One value of the class for each period that was found. Throws std::invalid_argument when a class with statistics
  // against a rival is read without one.
  template <class T>
  Promise<std::vector<T>> GetUserStatistics(const GetUserStatsParameters& parameters) {
    // A batch of one. Its only list is unwrapped again, and at() throws if the answer has no
    // entry.
    return GetUserStatistics<T>(std::vector{parameters}).Then([](const std::vector<std::vector<T>>& answers) {
      return answers.at(0);
    });
  }
  // The outer list has an item for each entry of the answer, the inner one an item for each period
  // in it.
  template <class T>
  Promise<std::vector<std::vector<T>>> GetUserStatistics(const std::vector<GetUserStatsParameters>& parameters);

  template <class T>
  Promise<std::vector<T>> GetLeaderboards(const GetUserStatisticLeaderboardParameters& parameters) {
    // Nothing to unwrap here: a question about leaderboards gives one T, not a list of periods.
    return GetLeaderboards<T>(std::vector{parameters});
  }
  template <class T>
  Promise<std::vector<T>> GetLeaderboards(const std::vector<GetUserStatisticLeaderboardParameters>& parameters);
  Promise<connector::GetLeaderboardPositionResponse> GetLeaderboardPosition(const std::string& fullLeaderboardId,
                                                                            const std::string& ownerId,
                                                                            const std::string& ownerType);

  // The transaction keeps a reference to this object, which therefore has to outlive its Commit.
  // The parameters are copied.
  template <class T>
  UpdateStatisticsTransaction<T> CreateNewStatisticTransaction(const UpdateStatisticsParameters& parameters = {}) {
    return {*this, parameters};
  }
  // The default for the id holds only for calls through this class. StatisticUpdates declares
  // none, so a transaction passes its id explicitly, even if it's empty.
  Promise<connector::UpdateStatisticsResponse> UpdateStatistics(std::vector<connector::UpdateStatisticEntry> updates,
                                                                OptionalText requestId = {}) override;

  // The same by names alone.
  using PlainStatistics = std::vector<StatisticGetResponse>;
  // Chosen when no class is given in angle brackets.
  Promise<PlainStatistics> GetUserStatistics(const UserStatisticsParameters& parameters);
  Promise<std::vector<PlainStatistics>> GetUserStatisticsBatch(
      const std::vector<UserStatisticsParametersInBatch>& parameters);
  void UpdateMyStatistics(const std::vector<MyStatisticUpdate>& updates);

 private:
  Promise<std::vector<PlainStatistics>> GetStatistics(std::vector<connector::GetStatisticsRequestEntry> queries);
};

// Not templates, so that they can be defined in the source file. The templates below hand them
// what they need to know of T.
connector::GetStatisticsRequestEntry ToQuery(const GetUserStatsParameters& parameters, const std::vector<Stat>& stats);
connector::GetLeaderboardRequestEntry ToQuery(const GetUserStatisticLeaderboardParameters& parameters);

template <class T>
Promise<std::vector<std::vector<T>>> StatisticMethods::GetUserStatistics(
    const std::vector<GetUserStatsParameters>& parameters) {
  connector::RequestGetStatistics request;
  const auto stats = T::Statistics();
  // Copies the entries into a std::vector<Stat>, because ToQuery doesn't know T.
  for (const auto& each : parameters) request.entries.push_back(ToQuery(each, {stats.begin(), stats.end()}));

  // The request isn't moved from, as its entries are still needed for the capture. Queries and
  // parameters have the same order, so an index found in one is right for the other.
  return Send(request).Then([parameters, queries = request.entries](const connector::GetStatisticsResponse& answer) {
    std::vector<std::vector<T>> answers;
    for (const auto& [query, result, leaderboards] : answer.entries.Items()) {
      // The count of answers so far is the place of this entry. It has to be read before
      // emplace_back below, which would make it one too high.
      const auto& asked = parameters[FindQuery(queries, answers.size(), query, [&query = query](const auto& each) {
        // For an answer that doesn't repeat its question exactly, the period and the owner decide.
        // Two absent owners count as equal.
        return each.aggregation == query.aggregation && each.ownerId == query.ownerId &&
               each.ownerType == query.ownerType;
      })];
      std::vector<T>& instances = answers.emplace_back();
      for (const auto& period : result.Items()) {
        T& instance = instances.emplace_back(
            CreateInstance<T>(asked.AggregationPeriod, asked.Suffix.String, period, period.offset));
        // If boards weren't asked for, those members keep their defaults and no search is made.
        if (!asked.IncludeLeaderboard) continue;
        for (const auto& each : Stats::LeaderboardsOf<T>())
          each.PropertyAccessor(instance) =
              FindLeaderboard(leaderboards, period.retention, StatisticName::Of(each.Prefix, asked.Suffix.String));
      }
    }
    return answers;
  });
}

template <class T>
Promise<std::vector<T>> StatisticMethods::GetLeaderboards(
    const std::vector<GetUserStatisticLeaderboardParameters>& parameters) {
  connector::RequestGetLeaderboardForStatistic request;
  for (const auto& each : parameters) {
    // ToQuery has already created the empty list of names that the loop fills. Prefix "score" with
    // suffix "quiz" is asked for as "score:quiz".
    auto& query = request.leaderboardRequestEntries.emplace_back(ToQuery(each));
    for (const auto& leaderboard : Stats::LeaderboardsOf<T>())
      query.statisticNames->push_back(StatisticName::Of(leaderboard.Prefix, each.Suffix.String).ToString());
  }
  return Send(request).Then([parameters, queries = request.leaderboardRequestEntries](
                                const connector::GetStatisticLeaderboardResponse& answer) {
    std::vector<T> instances;
    for (const auto& [query, leaderboards] : answer.leaderboardEntries.Items()) {
      const auto& asked = parameters[FindQuery(queries, instances.size(), query, [&query = query](const auto& each) {
        // A question without an owner fits an answer with any owner, say one that names the
        // player's id. An owner that was given must be the same, and so must the retention.
        return each.retention == query.retention && (!each.ownerId || each.ownerId == query.ownerId) &&
               (!each.ownerType || each.ownerType == query.ownerType);
      })];
      // One name is enough, since a query's names are all built with the same suffix: "score:quiz"
      // gives "quiz". An answer without names throws.
      const std::string suffix = StatisticName::FromName(query.statisticNames.Items().at(0)).Suffix;
      // Boards come without bounds of a period, so both times are the start of 1970 and the offset
      // is 0.
      T& instance = instances.emplace_back(CreateInstance<T>(asked.Retention, suffix, 0, 0, 0));
      for (const auto& each : Stats::LeaderboardsOf<T>())
        each.PropertyAccessor(instance) =
            FindLeaderboard(leaderboards, query.retention, StatisticName::Of(each.Prefix, suffix));
    }
    return instances;
  });
}

}  // namespace vexmo::backend
