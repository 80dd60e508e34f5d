/*
 * Describes the calls to the server about special quizzes and offers a small class that queues
 * them. Each request names its response type through its base, its address and queue in Attribute,
 * and the wire names of its members in Fields. All three requests share one queue id.
 */
#pragma once

#include "connector/QueueExecutor.h"
#include "quizzes/special/SpecialQuizDataModel.h"

namespace vexmo::quizzes {

struct GetAvailableQuizzesResponse : connector::Response {
  // Takes a single quiz as well as a list. Callers tell a missing list from an empty one, because
  // only an answer that has one raises the state version.
  SingleOrArray<SpecialQuizDataModel> Quizzes;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("apiQuizzes", &GetAvailableQuizzesResponse::Quizzes));
  }
};

struct GetQuizResponse : connector::Response {
  // Empty when the answer has no quiz; QuizOf then throws, which rejects the caller's promise.
  std::optional<SpecialQuizDataModel> Quiz;

  // The same wire name as in the list response, though here it holds one quiz.
  static constexpr auto Fields() { return ExtendFields<Response>(Field("apiQuizzes", &GetQuizResponse::Quiz)); }
};

struct RequestAvailableQuizzes : connector::Request<GetAvailableQuizzesResponse> {
  std::string vexmoLocale;
  bool onlyActiveQuizzes = false;
  std::string clientTime;

  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/getQuizzes",
                                                     .description = "Returns a list of quizzes available right now",
                                                     .queueId = "special"};
  static constexpr auto Fields() {
    using R = RequestAvailableQuizzes;
    // The strings are the names on the wire, so a member can be renamed without changing them.
    // ExtendFields adds these to the fields of the base.
    return ExtendFields<Request>(Field("vexmoLocale", &R::vexmoLocale),
                                 Field("onlyActiveQuizzes", &R::onlyActiveQuizzes),
                                 Field("clientTime", &R::clientTime));
  }
};

struct RequestQuiz : connector::Request<GetQuizResponse> {
  std::string vexmoLocale;
  std::string quizId;

  static constexpr connector::APIAttribute Attribute{
      .uri = "user/vexmo/getQuiz", .description = "Returns a quiz", .queueId = "special"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("vexmoLocale", &RequestQuiz::vexmoLocale),
                                 Field("quizId", &RequestQuiz::quizId));
  }
};

struct RequestUploadQuizAnswers : connector::Request<GetQuizResponse> {
  std::string vexmoLocale;
  std::string quizId;
  std::string giveUp;  // "True" or "False"
  QuizAnswers answers;

  // The only one of the three that is marked persisted: the other two just read and can be asked
  // again, while this one carries the player's answers.
  static constexpr connector::APIAttribute Attribute{.uri = "user/vexmo/uploadQuizAnswers",
                                                     .description = "Sends up the answers for a quiz",
                                                     .persisted = true,
                                                     .queueId = "special"};
  static constexpr auto Fields() {
    using R = RequestUploadQuizAnswers;
    return ExtendFields<Request>(Field("vexmoLocale", &R::vexmoLocale), Field("quizId", &R::quizId),
                                 Field("giveUp", &R::giveUp), Field("answers", &R::answers));
  }
};

// Asks the server about special quizzes.
class VexmoSpecialQuizzesRequests {
 public:
  explicit VexmoSpecialQuizzesRequests(connector::QueueExecutor& queue) : _queue(queue) {}

  Promise<GetAvailableQuizzesResponse> GetQuizzes(const std::string& vexmoLocale, bool onlyActive);
  Promise<GetQuizResponse> GetQuiz(const std::string& quizId, const std::string& vexmoLocale);
  Promise<GetQuizResponse> UploadQuizAnswers(bool giveUp, const QuizAnswers& answers, const std::string& quizId,
                                             const std::string& vexmoLocale);

 private:
  // Held by reference, so the queue must outlive this object. That also keeps the object cheap
  // enough to be made anew for each call.
  connector::QueueExecutor& _queue;
};

}  // namespace vexmo::quizzes
