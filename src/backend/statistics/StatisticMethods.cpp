/*
 * Builds the requests for statistics and leaderboards and turns plain answers into entries by
 * name. Parameters go through a ToQuery overload into a request entry, Send delivers the request,
 * and ToResponse and ToEntry convert what comes back. The single and the batch read by name share
 * GetStatistics, which keeps the order of the answer, and the batch hands its results out by that
 * order. Updates are either sent directly or put into the queue, depending on whether they carry
 * an id.
 */
#include "backend/statistics/StatisticMethods.h"

namespace vexmo::backend {

using namespace connector;

namespace {

// With an id of its own, else the queue makes one. What several devices ask for with the same id is done once.
struct IdentifiedUpdate : RequestUpdateStatistics {
  OptionalText requestId;

  // Hides the Fields of the base and extends them, so that the id is listed beside the base's own
  // fields.
  static constexpr auto Fields() {
    return ExtendFields<RequestUpdateStatistics>(Field("requestId", &IdentifiedUpdate::requestId));
  }
};

// Type and id are set together or not at all. Without an owner both stay unset, which stands for
// the player.
void SetOwner(const std::optional<StatisticOwner>& owner, OptionalText& type, OptionalText& id) {
  if (!owner) return;
  type = owner->Type;
  id = owner->Id;
}

// User 42 becomes the owner type "user" with the id "42". Without a user id the owner stays unset.
GetStatisticsRequestEntry ToQuery(const UserStatisticsParameters& parameters) {
  GetStatisticsRequestEntry query;
  if (parameters.UserId) SetOwner(StatisticOwner::FromUserId(*parameters.UserId), query.ownerType, query.ownerId);
  query.aggregation = NameOf(parameters.AggregationPeriod);
  query.aggregationOffset = parameters.AggregationPeriodOffset;
  query.timeType = NameOf(parameters.TimeType);
  // The list must exist before the loop pushes into it. With no names it is sent as an empty list,
  // not as none.
  query.statisticNames.emplace();
  for (const StatisticName& name : parameters.StatisticNames) query.statisticNames->push_back(name.ToString());
  return query;
}

// Null tells a statistic that was never updated from one that stands at zero: 0 updates give Null,
// while 1 update with the value 0 is a real zero.
StatisticEntry ToEntry(const GetStatisticsEntry& entry) {
  return {.Name = StatisticName::FromName(entry.name),
          .Value = int(entry.value),
          .LastUpdate = DateTime::FromEpochMilliseconds(entry.lastUpdate).ToLocal(),
          .Updates = entry.updates,
          .Metadata = ToMetadata(entry.metadata).value_or(StatisticMetadata()),
          .Null = entry.updates < 1};
}

// Both bounds are converted to local time, as is LastUpdate in ToEntry.
StatisticGetResponse ToResponse(const GetStatisticsAggregation& period) {
  StatisticGetResponse response{period.offset, DateTime::FromEpochMilliseconds(period.from).ToLocal(),
                                DateTime::FromEpochMilliseconds(period.to).ToLocal()};
  // If a name comes twice, the later entry replaces the earlier one.
  for (const GetStatisticsEntry& entry : period.entries.Items())
    response.Entries[StatisticName::FromName(entry.name)] = ToEntry(entry);
  return response;
}

}  // namespace

// Splits the names into two lists by whether a statistic is kept against a rival. The plain list
// is there even if it's empty, the other one only once a statistic needs it.
GetStatisticsRequestEntry ToQuery(const GetUserStatsParameters& parameters, const std::vector<Stat>& stats) {
  GetStatisticsRequestEntry query;
  SetOwner(parameters.StatisticOwner, query.ownerType, query.ownerId);
  SetOwner(parameters.Rival, query.rivalType, query.rivalId);
  query.timeType = NameOf(parameters.TimeType);
  query.aggregation = NameOf(parameters.AggregationPeriod);
  query.aggregationOffset = parameters.AggregationOffset;
  query.includeLeaderboard = parameters.IncludeLeaderboard;
  query.statisticNames.emplace();
  for (const Stat& stat : stats) {
    if (stat.Rivalry && !query.rivalryStatisticNames) query.rivalryStatisticNames.emplace();
    // Has to be a reference: a copy would take the name and leave the query without it.
    auto& names = stat.Rivalry ? query.rivalryStatisticNames : query.statisticNames;
    names->push_back(stat.Name(parameters.Suffix.String).ToString());
  }
  // Checked after the loop, when it's known whether a rival matters. A class without such
  // statistics can be read with or without one. The throw comes before anything is sent.
  if (query.rivalryStatisticNames) RequireRival(parameters.Rival);
  return query;
}

// The names stay an empty list here, since they depend on the class. GetLeaderboards adds them.
GetLeaderboardRequestEntry ToQuery(const GetUserStatisticLeaderboardParameters& parameters) {
  GetLeaderboardRequestEntry query;
  query.statisticNames.emplace();
  query.retention = NameOf(parameters.Retention);
  query.ownerType = parameters.OwnerType;
  query.ownerId = parameters.OwnerId;
  query.topEntriesLimit = parameters.TopEntriesLimit;
  query.aboveEntriesLimit = parameters.AboveEntriesLimit;
  query.belowEntriesLimit = parameters.BelowEntriesLimit;
  return query;
}

// The three texts have the same type, so the compiler won't notice a wrong order: the owner's id
// comes before its type.
Promise<GetLeaderboardPositionResponse> StatisticMethods::GetLeaderboardPosition(const std::string& fullLeaderboardId,
                                                                                 const std::string& ownerId,
                                                                                 const std::string& ownerType) {
  RequestGetLeaderboardPosition request;
  request.fullLeaderboardId = fullLeaderboardId;
  request.ownerId = ownerId;
  request.ownerType = ownerType;
  return Send(request);
}

Promise<UpdateStatisticsResponse> StatisticMethods::UpdateStatistics(std::vector<UpdateStatisticEntry> updates,
                                                                     OptionalText requestId) {
  IdentifiedUpdate request;
  // From here on the id is read from the request, because the parameter has been moved from.
  request.requestId = std::move(requestId);
  request.statisticUpdates = std::move(updates);
  // Of those with an id the first counts, so they keep their order. The others go ahead of what waits, since the answer
  // to a run's last one brings the board that the player waits for.
  return request.requestId ? Send(std::move(request)) : QueueExecutor().QueueRequestFirst(std::move(request));
}

// Gives one list of periods for each entry of the answer, in the answer's order. Nothing in the
// result names the question, so callers go by the place.
Promise<std::vector<StatisticMethods::PlainStatistics>> StatisticMethods::GetStatistics(
    std::vector<GetStatisticsRequestEntry> queries) {
  RequestGetStatistics request;
  request.entries = std::move(queries);
  return Send(std::move(request)).Then([](const GetStatisticsResponse& answer) {
    std::vector<PlainStatistics> answers;
    for (const GetStatisticsResponseEntry& entry : answer.entries.Items()) {
      PlainStatistics& periods = answers.emplace_back();
      for (const GetStatisticsAggregation& period : entry.result.Items()) periods.push_back(ToResponse(period));
    }
    return answers;
  });
}

Promise<StatisticMethods::PlainStatistics> StatisticMethods::GetUserStatistics(
    const UserStatisticsParameters& parameters) {
  return GetStatistics({ToQuery(parameters)}).Then([](const std::vector<PlainStatistics>& answers) {
    // An answer without entries makes at() throw std::out_of_range instead of reading past the
    // end.
    return answers.at(0);
  });
}

// Every caller in the batch gets a promise of its own through ResultAction before the request goes
// out. The promises are settled by place once the one answer is there.
Promise<std::vector<StatisticMethods::PlainStatistics>> StatisticMethods::GetUserStatisticsBatch(
    const std::vector<UserStatisticsParametersInBatch>& parameters) {
  if (parameters.empty()) {
    Utils::LogWarning("StatisticMethods",
                      "got GetUserStatisticsBatch call with no GetUserStatisticsParameters, will not do anything.");
    return Promise<std::vector<PlainStatistics>>::Resolved();
  }
  std::vector<GetStatisticsRequestEntry> queries;
  std::vector<Promise<PlainStatistics>> results;
  for (const auto& each : parameters) {
    queries.push_back(ToQuery(each));
    // The reference is good only during the call, since the next emplace_back may move the
    // elements. An action that wants to keep the promise has to copy it.
    each.ResultAction(results.emplace_back());
  }
  return GetStatistics(std::move(queries))
      .Then([results](const std::vector<PlainStatistics>& answers) {
        // Tested before the first promise is resolved, since places mean nothing if the counts
        // differ. With 3 questions and 2 answers, all three promises are rejected below.
        if (answers.size() != results.size())
          throw std::runtime_error("promises and result list does not match, server error?");
        for (size_t i = 0; i < results.size(); ++i) results[i].Resolve(answers[i]);
      })
      .Catch([results](const std::exception&) {
        // Passes the same exception on to everybody in the batch, whether the request failed or
        // the counts differed.
        for (const auto& result : results) result.Reject(std::current_exception());
      });
}

// Carries no id, so it takes the way through the queue. No rival and no fetch options are given,
// and the promise is dropped, so the caller doesn't learn how it ended.
void StatisticMethods::UpdateMyStatistics(const std::vector<MyStatisticUpdate>& updates) {
  std::vector<UpdateStatisticEntry> entries;
  for (const auto& [name, value, metadata] : updates)
    entries.push_back(ToUpdate(name, {.Value = value, .Metadata = metadata}));
  UpdateStatistics(std::move(entries));
}

// Being const, it is local to this source file, so other files of the namespace can use the same
// name.
const Register<StatisticMethods> registered;

}  // namespace vexmo::backend
