/*
 * Describes the top-list requests as data: the fields to send and the server path of each call.
 * Requests with the same fields share a base that lists them once, and add just their own
 * Attribute, so the sender chooses a call by choosing a type. The yearly request stands alone
 * because its answer has another form.
 */
#pragma once

#include "account/Requests.h"
#include "social/statistics/SpecialQuizzesYearlyStatistics.h"

namespace vexmo::social {

// Has no Attribute, so it serves as a base and isn't a call in itself. The sender sets deltaDays
// after making the request; otherwise it is 0.
struct TopListRequest : account::LocalisedRequest<account::VexmoUserListResponse> {
  int deltaDays = 0;

  static constexpr auto Fields() {
    // Extends the inherited table instead of replacing it, so the localised request's own fields
    // stay in. A new member needs an entry here as well.
    return ExtendFields<LocalisedRequest>(Field("deltaDays", &TopListRequest::deltaDays));
  }
};

struct RequestVexmoGlobalTopList : TopListRequest {
  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/globalTopList",
                                                     .description = "Gets the global top list"};
};

struct RequestVexmoFriendsTopList : TopListRequest {
  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/friendsTopList",
                                                     .description = "Gets the friends' top list"};
};

struct RequestVexmoQuestionWritersTopList : TopListRequest {
  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/questionWritersTopList",
                                                     .description = "Gets the writers' top list"};
};

// These requests are filled by position in nested braces: the localised base, then quizId, then
// facebookIds. Changing the order of the members changes what callers fill in.
struct QuizListRequest : account::LocalisedRequest<account::VexmoUserListResponse> {
  std::string quizId;
  std::vector<std::string> facebookIds;

  static constexpr auto Fields() {
    return ExtendFields<LocalisedRequest>(Field("quizId", &QuizListRequest::quizId),
                                          Field("facebookIds", &QuizListRequest::facebookIds));
  }
};

struct RequestSpecialQuizFriendsTopList : QuizListRequest {
  static constexpr connector::APIAttribute Attribute{
      .uri = "user/vexmo/friendsQuizToplist",
      .description = "Gets the friends top list for a specific special/monthly quiz"};
};

// Takes the same quiz and ids as the request above and asks for the other part of the friends:
// those who haven't played.
struct RequestSpecialQuizFriendsNotInTopList : QuizListRequest {
  static constexpr connector::APIAttribute Attribute{
      .uri = "user/vexmo/friendsNotPlayedQuiz",
      .description = "Gets the friends that are NOT in the top list for a specific special/monthly quiz"};
};

// Derives straight from the localised request, so it is filled with one level of braces fewer than
// the quiz requests. The year is sent as text.
struct RequestYearlySpecialQuizTopList : account::LocalisedRequest<SpecialQuizzesYearlyStatisticsResponse> {
  std::string year;
  std::vector<std::string> facebookIds;

  static constexpr connector::APIAttribute Attribute{
      .uri = "user/vexmo/yearlyFriendsQuizToplist",
      .description = "Gets the top list for all special/monthly quizzes over the year"};
  static constexpr auto Fields() {
    return ExtendFields<LocalisedRequest>(Field("year", &RequestYearlySpecialQuizTopList::year),
                                          Field("facebookIds", &RequestYearlySpecialQuizTopList::facebookIds));
  }
};

}  // namespace vexmo::social
