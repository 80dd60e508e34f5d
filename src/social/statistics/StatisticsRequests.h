#pragma once

#include "account/Requests.h"
#include "social/statistics/VexmoFriendsStatistics.h"
#include "social/statistics/VexmoUserStatisticsClassic.h"

namespace vexmo::social {

struct RequestVexmoUserStatistics : account::LocalisedRequest<VexmoUserStatisticsClassic> {
  int64_t queryUserId = 0;

  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/getPlayerStatistics",
                                                     .description = "User statistics"};
  static constexpr auto Fields() {
    return ExtendFields<LocalisedRequest>(Field("queryUserId", &RequestVexmoUserStatistics::queryUserId));
  }
};

struct RequestVexmoFriendsStatistics : account::LocalisedRequest<VexmoFriendsStatistics> {
  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/getFriendStatistics",
                                                     .description = "Friends statistics"};
};

struct QuestionRatingData {
  int64_t revisionId = 0;
  std::string thumbs;  // "UP" or "DOWN"

  static constexpr auto Fields() {
    return FieldTable(Field("revisionId", &QuestionRatingData::revisionId),
                      Field("thumbs", &QuestionRatingData::thumbs));
  }
};

struct RequestReportQuestionRating : connector::Request<connector::Response> {
  std::vector<QuestionRatingData> questionData;

  static constexpr connector::APIAttribute Attribute{.uri = "questions/thumbs-statistics-report",
                                                     .description = "Reports thumbs up or down on a question",
                                                     .persisted = true,
                                                     .requiresLogin = false};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("questionData", &RequestReportQuestionRating::questionData));
  }
};

}  // namespace vexmo::social
