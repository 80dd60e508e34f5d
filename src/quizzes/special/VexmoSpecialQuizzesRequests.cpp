/*
 * Turns each call into a request object and hands it to the queue, whose promise goes back to the
 * caller as it is. Nothing is checked, cached or retried here; merging replies and logging
 * failures is left to VexmoSpecialQuizzesMethods.
 */
#include "quizzes/special/VexmoSpecialQuizzesRequests.h"

#include "engine/core/Clock.h"
#include "services/extensions/StringExtensions.h"

namespace vexmo::quizzes {

Promise<GetAvailableQuizzesResponse> VexmoSpecialQuizzesRequests::GetQuizzes(const std::string& vexmoLocale,
                                                                             bool onlyActive) {
  RequestAvailableQuizzes request;
  request.vexmoLocale = vexmoLocale;
  request.onlyActiveQuizzes = onlyActive;
  // The device's own time, taken in UTC when the request is built, not when the queue sends it.
  request.clientTime = Clock::UtcNow().ToString(DateTime::RoundTripPattern);
  return _queue.QueueRequest(std::move(request));
}

Promise<GetQuizResponse> VexmoSpecialQuizzesRequests::GetQuiz(const std::string& quizId,
                                                              const std::string& vexmoLocale) {
  RequestQuiz request;
  request.vexmoLocale = vexmoLocale;
  request.quizId = quizId;
  return _queue.QueueRequest(std::move(request));
}

Promise<GetQuizResponse> VexmoSpecialQuizzesRequests::UploadQuizAnswers(bool giveUp, const QuizAnswers& answers,
                                                                        const std::string& quizId,
                                                                        const std::string& vexmoLocale) {
  RequestUploadQuizAnswers request;
  request.vexmoLocale = vexmoLocale;
  request.quizId = quizId;
  // The field is text, so the flag is turned into a word first.
  request.giveUp = services::TrueOrFalse(giveUp);
  request.answers = answers;
  // The request is moved into the queue and must not be used after this.
  return _queue.QueueRequest(std::move(request));
}

}  // namespace vexmo::quizzes
