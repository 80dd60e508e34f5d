#pragma once

#include "connector/Request.h"

namespace vexmo::connector {

struct LeaderboardInfo {
  std::string name;  // of the statistic
  std::string fullLeaderboardId;
  int64_t startTimeUtc = 0;
  int64_t endTimeUtc = 0;
  std::string retention;
  int64_t size = 0;

  static constexpr auto Fields() {
    using R = LeaderboardInfo;
    return FieldTable(Field("name", &R::name), Field("fullLeaderboardId", &R::fullLeaderboardId),
                      Field("startTimeUtc", &R::startTimeUtc), Field("endTimeUtc", &R::endTimeUtc),
                      Field("retention", &R::retention), Field("size", &R::size));
  }
};

struct LeaderboardUser {
  int64_t userId = 0;
  OptionalText username;
  OptionalText usernameDigitTag;
  OptionalText usernameForTag;
  int avatarId = 0;
  OptionalText avatarUrl;
  OptionalText publicClientReadWriteState;
  OptionalText publicClientReadState;

  static constexpr auto Fields() {
    using R = LeaderboardUser;
    return FieldTable(Field("userId", &R::userId), Field("username", &R::username),
                      Field("usernameDigitTag", &R::usernameDigitTag), Field("usernameForTag", &R::usernameForTag),
                      Field("avatarId", &R::avatarId), Field("avatarUrl", &R::avatarUrl),
                      Field("publicClientReadWriteState", &R::publicClientReadWriteState),
                      Field("publicClientReadState", &R::publicClientReadState));
  }
};

struct LeaderboardEntryResponse {
  std::string ownerType;
  std::string ownerId;
  int value = 0;
  int64_t rank = 0;  // from 1
  int64_t timestamp = 0;
  SingleOrArray<KeyValue> metadata;
  std::optional<LeaderboardUser> ownerAsUser;

  static constexpr auto Fields() {
    using R = LeaderboardEntryResponse;
    return FieldTable(Field("ownerType", &R::ownerType), Field("ownerId", &R::ownerId), Field("value", &R::value),
                      Field("rank", &R::rank), Field("timestamp", &R::timestamp), Field("metadata", &R::metadata),
                      Field("ownerAsUser", &R::ownerAsUser));
  }
};

// The owner's own row and those around it.
struct LeaderboardPositionResponse {
  std::optional<LeaderboardEntryResponse> entry;
  SingleOrArray<LeaderboardEntryResponse> aboveEntries;
  SingleOrArray<LeaderboardEntryResponse> belowEntries;
  SingleOrArray<LeaderboardEntryResponse> topList;

  static constexpr auto Fields() {
    using R = LeaderboardPositionResponse;
    return FieldTable(Field("entry", &R::entry), Field("aboveEntries", &R::aboveEntries),
                      Field("belowEntries", &R::belowEntries), Field("topList", &R::topList));
  }
};

struct GetLeaderboardPositionResponse : Response {
  bool online = false;
  bool enabled = false;
  std::optional<LeaderboardInfo> leaderboardInfo;
  std::optional<LeaderboardPositionResponse> positions;

  static constexpr auto Fields() {
    using R = GetLeaderboardPositionResponse;
    return ExtendFields<Response>(Field("online", &R::online), Field("enabled", &R::enabled),
                                  Field("leaderboardInfo", &R::leaderboardInfo), Field("positions", &R::positions));
  }
};

struct RequestGetLeaderboardPosition : Request<GetLeaderboardPositionResponse> {
  std::string fullLeaderboardId;
  std::string ownerType;
  std::string ownerId;

  static constexpr APIAttribute Attribute{.uri = "leaderboard/position"};
  static constexpr auto Fields() {
    using R = RequestGetLeaderboardPosition;
    return ExtendFields<Request>(Field("fullLeaderboardId", &R::fullLeaderboardId), Field("ownerType", &R::ownerType),
                                 Field("ownerId", &R::ownerId));
  }
};

struct StatisticLeaderboard {
  bool online = false;
  bool exists = false;
  bool changed = false;
  std::optional<LeaderboardInfo> leaderboardInfo;
  std::optional<LeaderboardPositionResponse> position;

  static constexpr auto Fields() {
    using R = StatisticLeaderboard;
    return FieldTable(Field("online", &R::online), Field("exists", &R::exists), Field("changed", &R::changed),
                      Field("leaderboardInfo", &R::leaderboardInfo), Field("position", &R::position));
  }
};

// A question, which comes back with its answer.
struct GetLeaderboardRequestEntry {
  SingleOrArray<std::string> statisticNames;
  std::string retention;
  OptionalText ownerType;
  OptionalText ownerId;
  int topEntriesLimit = 0;
  int aboveEntriesLimit = 0;
  int belowEntriesLimit = 0;

  static constexpr auto Fields() {
    using R = GetLeaderboardRequestEntry;
    return FieldTable(Field("statisticNames", &R::statisticNames), Field("retention", &R::retention),
                      Field("ownerType", &R::ownerType), Field("ownerId", &R::ownerId),
                      Field("topEntriesLimit", &R::topEntriesLimit), Field("aboveEntriesLimit", &R::aboveEntriesLimit),
                      Field("belowEntriesLimit", &R::belowEntriesLimit));
  }
};

struct GetLeaderboardResponseEntry {
  GetLeaderboardRequestEntry request;
  SingleOrArray<StatisticLeaderboard> leaderboards;

  static constexpr auto Fields() {
    return FieldTable(Field("request", &GetLeaderboardResponseEntry::request),
                      Field("leaderboards", &GetLeaderboardResponseEntry::leaderboards));
  }
};

struct GetStatisticLeaderboardResponse : Response {
  SingleOrArray<GetLeaderboardResponseEntry> leaderboardEntries;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("leaderboardEntries", &GetStatisticLeaderboardResponse::leaderboardEntries));
  }
};

struct RequestGetLeaderboardForStatistic : Request<GetStatisticLeaderboardResponse> {
  std::vector<GetLeaderboardRequestEntry> leaderboardRequestEntries;

  static constexpr APIAttribute Attribute{.uri = "statistic/getLeaderboardForStatistic"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(
        Field("leaderboardRequestEntries", &RequestGetLeaderboardForStatistic::leaderboardRequestEntries));
  }
};

}  // namespace vexmo::connector
