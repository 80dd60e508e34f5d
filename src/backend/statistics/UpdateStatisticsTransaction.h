#pragma once

#include "backend/statistics/StatisticMethodHelpers.h"
#include "engine/core/Clock.h"

namespace vexmo::backend {

class StatisticUpdates {
 public:
  virtual ~StatisticUpdates() = default;
  virtual Promise<connector::UpdateStatisticsResponse> UpdateStatistics(
      std::vector<connector::UpdateStatisticEntry> updates, OptionalText requestId) = 0;
};

// Changes of the player's statistics that are sent together. Add them to the members of the class T, say which periods
// are wanted back, and commit once:
//   auto transaction = statistics.CreateNewStatisticTransaction<EventScore>({.Suffix = {"quiz"}});
//   auto& score = transaction.GetStatTransaction().Score;
//   score = score + StatisticEntry::Create(12);
//   transaction.OnMonthlyUpdated<EventLeaderboard>().Then(…);
//   transaction.Commit();
template <std::derived_from<StatTransaction> T>
class UpdateStatisticsTransaction {
 public:
  using Period = StatisticAggregationPeriod;

  UpdateStatisticsTransaction(StatisticUpdates& statistics, const UpdateStatisticsParameters& parameters)
      : _statistics(statistics), _updateParameters(parameters) {
    for (const auto& stat : T::Statistics())
      stat.PropertyAccessor(_instance) = StatisticEntry{.Name = Name(stat),
                                                        .AggregateTypeImpl = GetImpl(stat.AggregateType),
                                                        .LastUpdate = Clock::UtcNow(),
                                                        .Null = true};
  }

  T& GetStatTransaction() { return _instance; }

  // What was changed is sent, and everybody who waits for a period hears of it first. Throws std::invalid_argument when
  // there are statistics against a rival but no rival.
  Promise<> Commit() {
    if (_isCommitted) throw std::logic_error("these statistics are committed already");
    std::vector<connector::UpdateStatisticEntry> updates;
    for (const auto& stat : T::Statistics()) {
      if (stat.Rivalry) RequireRival(_updateParameters.Rival);
      const StatisticEntry& slot = stat.PropertyAccessor(_instance);
      if (!slot.Null)
        updates.push_back(
            ToUpdate(Name(stat), slot, stat.Rivalry ? _updateParameters.Rival : std::nullopt, stat.FetchOptions));
    }
    _isCommitted = true;
    const auto answer = _statistics.UpdateStatistics(std::move(updates), _updateParameters.RequestId);
    _answer.OnSettled([](const std::exception_ptr&) {});  // nobody has to wait for a period
    answer.Forward(_answer);
    return answer.WithoutValue();
  }

  // The values of R before and after. Throws std::invalid_argument when no statistic brings this period back.
  template <class R>
  Promise<UpdateGetResponse<R>> GetCompletionPromise(Period period) {
    const auto isFetched = [period](const StatEntry<T>& stat) {
      return stat.FetchOptions && std::ranges::count(stat.FetchOptions->Aggregations, period);
    };
    if (std::ranges::none_of(T::Statistics(), isFetched))
      throw std::invalid_argument("There's no annotation to request this aggregation period. (aggregationPeriod)");
    return _answer.Then([period, suffix = _updateParameters.Suffix](const connector::UpdateStatisticsResponse& answer) {
      return CreateStatsInstanceForAggregationFromResponse<R>(answer, period, suffix.String);
    });
  }
  template <class R>
  auto OnDailyUpdated() {
    return GetCompletionPromise<R>(Period::Daily);
  }
  template <class R>
  auto OnWeeklyUpdated() {
    return GetCompletionPromise<R>(Period::Weekly);
  }
  template <class R>
  auto OnMonthlyUpdated() {
    return GetCompletionPromise<R>(Period::Monthly);
  }
  template <class R>
  auto OnYearlyUpdated() {
    return GetCompletionPromise<R>(Period::Yearly);
  }
  template <class R>
  auto OnAllTimeUpdated() {
    return GetCompletionPromise<R>(Period::AllTime);
  }
  // All periods that come back.
  template <class R>
  Promise<std::vector<UpdateGetResponse<R>>> OnUpdatesReceived() {
    return _answer.Then([suffix = _updateParameters.Suffix](const connector::UpdateStatisticsResponse& answer) {
      return CreateStatsInstancesFromUpdateStatisticsResponse<R>(answer, suffix.String);
    });
  }

 private:
  // A fixed suffix is for reading.
  StatisticName Name(const Stat& stat) const { return StatisticName::Of(stat.Prefix, _updateParameters.Suffix.String); }

  T _instance;
  StatisticUpdates& _statistics;
  UpdateStatisticsParameters _updateParameters;
  Promise<connector::UpdateStatisticsResponse> _answer;
  bool _isCommitted = false;
};

}  // namespace vexmo::backend
