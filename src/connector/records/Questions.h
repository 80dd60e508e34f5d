/*
 * Describes how questions are fetched by difficulty and how the player's answers are reported
 * back. A caller fills one QuestionsWithDifficulty for each set it wants and sends them in a plain
 * or a batched request; the answer holds categories, each with its questions. The batched form
 * adds a group name that ties an answer to the set that asked for it. After play, a
 * QuestionStatistic with the revision of the question tells which answer was chosen.
 */
#pragma once

#include "connector/Request.h"

namespace vexmo::connector {

// With From 3 and To 5 the levels 3, 4 and 5 are asked for. One left at its defaults covers level
// 0 alone, so the range has to be set.
struct DifficultyLevel {  // both ends belong to it
  int From = 0;
  int To = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("from", &DifficultyLevel::From), Field("to", &DifficultyLevel::To));
  }
};

// Questions of a category, or of a tag in its place.
struct QuestionsWithDifficulty {
  std::string Locale;
  // A plain int that is listed even when Tag is given, so a request by tag still has a number
  // here, 0 unless it was set.
  int CategoryId = 0;
  OptionalText Tag;
  std::string QuestionType;
  int QuestionCount = 0;
  DifficultyLevel QuestionLevel;
  // Takes values of RevisionId and not of id: a question with id 7 and revision 42 is kept out by
  // 42.
  std::vector<int> QuestionBlackList;  // revisions that the player has seen lately

  static constexpr auto Fields() {
    using R = QuestionsWithDifficulty;
    return FieldTable(Field("locale", &R::Locale), Field("categoryId", &R::CategoryId), Field("tag", &R::Tag),
                      Field("questionType", &R::QuestionType), Field("questionCount", &R::QuestionCount),
                      Field("questionLevel", &R::QuestionLevel), Field("questionBlackList", &R::QuestionBlackList));
  }
};

struct QuestionsWithDifficultyBatch : QuestionsWithDifficulty {
  // Should differ between the entries of one request, since two answers with the same group cannot
  // be told apart.
  std::string ClientRequestGroup;  // comes back with the questions

  static constexpr auto Fields() {
    return ExtendFields<QuestionsWithDifficulty>(
        Field("clientRequestGroup", &QuestionsWithDifficultyBatch::ClientRequestGroup));
  }
};

struct Created {
  std::string Id;
  int TotalSeconds = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("id", &Created::Id), Field("totalSeconds", &Created::TotalSeconds));
  }
};

struct QuestionImage {
  int Id = 0;
  // The type is written with its namespace because the member has the same name, and a name may
  // not change its meaning within a class.
  std::optional<connector::Created> Created;
  OptionalText Credit;
  bool IsCenter = false;
  bool IsLogo = false;
  bool IsProfilePic = false;
  OptionalText UrlLdpi;
  OptionalText UrlMdpi;
  OptionalText UrlHdpi;
  OptionalText UrlXhdpi;

  static constexpr auto Fields() {
    using R = QuestionImage;
    return FieldTable(Field("id", &R::Id), Field("created", &R::Created), Field("credit", &R::Credit),
                      Field("isCenter", &R::IsCenter), Field("isLogo", &R::IsLogo),
                      Field("isProfilePic", &R::IsProfilePic), Field("urlLdpi", &R::UrlLdpi),
                      Field("urlMdpi", &R::UrlMdpi), Field("urlHdpi", &R::UrlHdpi),
                      Field("urlXdpi", &R::UrlXhdpi));  // so named by the server
  }
};

// How often each answer was chosen.
struct QuestionStats {
  int64_t correctCount = 0;
  int64_t wrong1Count = 0;
  int64_t wrong2Count = 0;
  int64_t wrong3Count = 0;
  int PercentCorrect = 0;

  static constexpr auto Fields() {
    using R = QuestionStats;
    // PercentCorrect is a key with a capital, unlike those beside it; the text has to stay so
    // whatever the member is called.
    return FieldTable(Field("correctCount", &R::correctCount), Field("wrong1Count", &R::wrong1Count),
                      Field("wrong2Count", &R::wrong2Count), Field("wrong3Count", &R::wrong3Count),
                      Field("PercentCorrect", &R::PercentCorrect));
  }
};

// The right answer has its own member and is not marked within a list, so the answers have to be
// mixed before they are shown. Image and Stats can be missing and need a check before use.
struct QuestionWithDifficulty {
  int id = 0;
  int RevisionId = 0;
  std::string Type;
  std::string Question;
  std::string Correct;
  std::string Wrong1;
  std::string Wrong2;
  std::string Wrong3;
  std::optional<QuestionImage> Image;
  std::optional<QuestionStats> Stats;

  static constexpr auto Fields() {
    using R = QuestionWithDifficulty;
    return FieldTable(Field("id", &R::id), Field("revisionId", &R::RevisionId), Field("type", &R::Type),
                      Field("question", &R::Question), Field("correct", &R::Correct), Field("wrong1", &R::Wrong1),
                      Field("wrong2", &R::Wrong2), Field("wrong3", &R::Wrong3), Field("image", &R::Image),
                      Field("stats", &R::Stats));
  }
};

// Says which category the questions belong to but not which tag or level, so it does not repeat
// all of what was asked.
struct QuestionResponse {
  int categoryId = 0;
  SingleOrArray<QuestionWithDifficulty> Questions;

  static constexpr auto Fields() {
    return FieldTable(Field("categoryId", &QuestionResponse::categoryId),
                      Field("questions", &QuestionResponse::Questions));
  }
};

struct QuestionsWithDifficultyResponse : Response {
  SingleOrArray<QuestionResponse> Categories;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("categories", &QuestionsWithDifficultyResponse::Categories));
  }
};

struct QuestionsWithDifficultyRequest : Request<QuestionsWithDifficultyResponse> {
  // The answer is sorted by category only. Two entries for the same category, say one for levels 1
  // to 3 and one for 4 to 6, cannot be matched from it for certain; the batched request has groups
  // for this.
  std::vector<QuestionsWithDifficulty> questionSpecs;

  static constexpr APIAttribute Attribute{
      .uri = "questions/difficulty", .description = "Fetch questions with difficulty", .queueId = "questions"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("questionSpecs", &QuestionsWithDifficultyRequest::questionSpecs));
  }
};

// Match it to its request by ClientRequestGroup and not by its place in the list. One group can
// hold several categories.
struct QuestionBatchResponse {
  std::string ClientRequestGroup;
  SingleOrArray<QuestionResponse> Categories;

  static constexpr auto Fields() {
    return FieldTable(Field("clientRequestGroup", &QuestionBatchResponse::ClientRequestGroup),
                      Field("categories", &QuestionBatchResponse::Categories));
  }
};

struct QuestionsWithDifficultyBatchedResponse : Response {
  SingleOrArray<QuestionBatchResponse> Responses;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("responses", &QuestionsWithDifficultyBatchedResponse::Responses));
  }
};

struct QuestionsWithDifficultyBatchedRequest : Request<QuestionsWithDifficultyBatchedResponse> {
  std::vector<QuestionsWithDifficultyBatch> questionRequests;

  static constexpr APIAttribute Attribute{.uri = "questions/difficulty-batch",
                                          .description = "Fetch questions with difficulty, support request grouping",
                                          .queueId = "questions"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("questionRequests", &QuestionsWithDifficultyBatchedRequest::questionRequests));
  }
};

// Which answer the player chose; none when the time ran out.
struct QuestionStatistic {
  // Wider than the int RevisionId of the question, so copying it from there loses nothing.
  int64_t RevisionId = 0;
  bool Correct = false;
  bool Wrong1 = false;
  bool Wrong2 = false;
  bool Wrong3 = false;

  static constexpr auto Fields() {
    using R = QuestionStatistic;
    return FieldTable(Field("revisionId", &R::RevisionId), Field("correct", &R::Correct), Field("wrong1", &R::Wrong1),
                      Field("wrong2", &R::Wrong2), Field("wrong3", &R::Wrong3));
  }
};

// Answered by a bare Response, so it brings back no data of its own, such as new QuestionStats.
struct QuestionsStatisticsRequest : Request<Response> {
  std::vector<QuestionStatistic> questionData;

  static constexpr APIAttribute Attribute{.uri = "questions/statistics-report",
                                          .description = "Report user question response for statistics",
                                          .queueId = "questions"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("questionData", &QuestionsStatisticsRequest::questionData));
  }
};

}  // namespace vexmo::connector
