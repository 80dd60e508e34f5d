#pragma once

#include "connector/records/Leaderboards.h"

namespace vexmo::connector {

// Statistics go by texts: "name:suffix", the period "daily", "weekly", "monthly", "yearly" or "all_time", the clock
// "utc", "sticky_local" or "current_local".

struct GetStatisticsEntry {
  std::string name;
  int64_t value = 0;
  int64_t lastUpdate = 0;
  int64_t updates = 0;  // none: there is no value yet
  SingleOrArray<KeyValue> metadata;

  static constexpr auto Fields() {
    using R = GetStatisticsEntry;
    return FieldTable(Field("name", &R::name), Field("value", &R::value), Field("lastUpdate", &R::lastUpdate),
                      Field("updates", &R::updates), Field("metadata", &R::metadata));
  }
};

// The values of one period.
struct GetStatisticsAggregation {
  int offset = 0;
  std::string retention;
  int64_t from = 0;
  int64_t to = 0;
  SingleOrArray<GetStatisticsEntry> entries;
  SingleOrArray<GetStatisticsEntry> rivalryEntries;

  static constexpr auto Fields() {
    using R = GetStatisticsAggregation;
    return FieldTable(Field("offset", &R::offset), Field("retention", &R::retention), Field("from", &R::from),
                      Field("to", &R::to), Field("entries", &R::entries), Field("rivalryEntries", &R::rivalryEntries));
  }
};

// A question, which comes back with its answer. The owner is the caller unless it names another one.
struct GetStatisticsRequestEntry {
  OptionalText ownerType;
  OptionalText ownerId;
  std::string timeType;
  SingleOrArray<std::string> statisticNames;
  std::string aggregation;
  int aggregationOffset = 0;
  OptionalText rivalType;
  OptionalText rivalId;
  SingleOrArray<std::string> rivalryStatisticNames;  // counted for the two alone
  bool includeLeaderboard = false;

  static constexpr auto Fields() {
    using R = GetStatisticsRequestEntry;
    return FieldTable(Field("ownerType", &R::ownerType), Field("ownerId", &R::ownerId), Field("timeType", &R::timeType),
                      Field("statisticNames", &R::statisticNames), Field("aggregation", &R::aggregation),
                      Field("aggregationOffset", &R::aggregationOffset), Field("rivalType", &R::rivalType),
                      Field("rivalId", &R::rivalId), Field("rivalryStatisticNames", &R::rivalryStatisticNames),
                      Field("includeLeaderboard", &R::includeLeaderboard));
  }
};

struct GetStatisticsResponseEntry {
  GetStatisticsRequestEntry request;
  SingleOrArray<GetStatisticsAggregation> result;
  SingleOrArray<StatisticLeaderboard> leaderboardEntries;

  static constexpr auto Fields() {
    using R = GetStatisticsResponseEntry;
    return FieldTable(Field("request", &R::request), Field("result", &R::result),
                      Field("leaderboardEntries", &R::leaderboardEntries));
  }
};

struct GetStatisticsResponse : Response {
  SingleOrArray<GetStatisticsResponseEntry> entries;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("entries", &GetStatisticsResponse::entries)); }
};

struct RequestGetStatistics : Request<GetStatisticsResponse> {
  std::vector<GetStatisticsRequestEntry> entries;

  static constexpr APIAttribute Attribute{.uri = "statistic/getStatistics"};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("entries", &RequestGetStatistics::entries)); }
};

// What an update is to answer.
struct UpdateStatisticsResponseQuery {
  std::string timeType;
  std::vector<std::string> aggregations;
  bool statisticChangesInResponse = false;
  bool leaderboardChangesInResponse = false;

  static constexpr auto Fields() {
    using R = UpdateStatisticsResponseQuery;
    return FieldTable(Field("timeType", &R::timeType), Field("aggregations", &R::aggregations),
                      Field("statisticChangesInResponse", &R::statisticChangesInResponse),
                      Field("leaderboardChangesInResponse", &R::leaderboardChangesInResponse));
  }
};

struct UpdateStatisticEntry {
  std::string name;
  int64_t value = 0;  // the change; the server knows how it is combined
  OptionalText rivalType;
  OptionalText rivalId;
  std::optional<std::vector<KeyValue>> metadata;
  std::optional<UpdateStatisticsResponseQuery> responseQuery;

  static constexpr auto Fields() {
    using R = UpdateStatisticEntry;
    return FieldTable(Field("name", &R::name), Field("value", &R::value), Field("rivalType", &R::rivalType),
                      Field("rivalId", &R::rivalId), Field("metadata", &R::metadata),
                      Field("responseQuery", &R::responseQuery));
  }
};

struct GetUpdatedStatisticResponse {
  std::optional<GetStatisticsAggregation> before;
  std::optional<GetStatisticsAggregation> after;

  static constexpr auto Fields() {
    return FieldTable(Field("before", &GetUpdatedStatisticResponse::before),
                      Field("after", &GetUpdatedStatisticResponse::after));
  }
};

struct GetUpdatedStatisticRequest {
  OptionalText ownerType;
  OptionalText ownerId;
  std::string timeType;
  std::optional<std::vector<std::string>> statisticNames;
  std::string aggregation;
  OptionalText rivalType;
  OptionalText rivalId;
  SingleOrArray<std::string> rivalryStatisticNames;

  static constexpr auto Fields() {
    using R = GetUpdatedStatisticRequest;
    return FieldTable(Field("ownerType", &R::ownerType), Field("ownerId", &R::ownerId), Field("timeType", &R::timeType),
                      Field("statisticNames", &R::statisticNames), Field("aggregation", &R::aggregation),
                      Field("rivalType", &R::rivalType), Field("rivalId", &R::rivalId),
                      Field("rivalryStatisticNames", &R::rivalryStatisticNames));
  }
};

struct UpdateStatisticsResponseEntry {
  SingleOrArray<GetUpdatedStatisticResponse> updatedStatisticResponses;

  static constexpr auto Fields() {
    return FieldTable(Field("updatedStatisticResponses", &UpdateStatisticsResponseEntry::updatedStatisticResponses));
  }
};

struct GetUpdatedLeaderboardPositionResponse {
  bool exists = false;
  bool changed = false;
  bool online = false;
  std::optional<LeaderboardInfo> leaderboardInfo;
  std::optional<LeaderboardPositionResponse> before;
  std::optional<LeaderboardPositionResponse> after;

  static constexpr auto Fields() {
    using R = GetUpdatedLeaderboardPositionResponse;
    return FieldTable(Field("exists", &R::exists), Field("changed", &R::changed), Field("online", &R::online),
                      Field("leaderboardInfo", &R::leaderboardInfo), Field("before", &R::before),
                      Field("after", &R::after));
  }
};

struct UpdateStatisticsResponse : Response {
  SingleOrArray<GetUpdatedStatisticResponse> getUpdatedStatisticResponses;
  SingleOrArray<GetUpdatedLeaderboardPositionResponse> getUpdatedLeaderboardPositionResponses;

  static constexpr auto Fields() {
    using R = UpdateStatisticsResponse;
    return ExtendFields<Response>(
        Field("getUpdatedStatisticResponses", &R::getUpdatedStatisticResponses),
        Field("getUpdatedLeaderboardPositionResponses", &R::getUpdatedLeaderboardPositionResponses));
  }
};

struct RequestUpdateStatistics : Request<UpdateStatisticsResponse> {
  std::vector<UpdateStatisticEntry> statisticUpdates;

  static constexpr APIAttribute Attribute{.uri = "statistic/updateStatistics", .persisted = true};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("statisticUpdates", &RequestUpdateStatistics::statisticUpdates));
  }
};

}  // namespace vexmo::connector
