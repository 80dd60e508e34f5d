/*
 * Splits a run's id into quiz and month, and reads the finished scores stored under one id.
 */
#include "server/quizzes/QuizResults.h"

namespace vexmo::server {

QuizRun QuizRun::FromId(const std::string& quizId) {
  constexpr size_t monthLength = 8;
  // For "night-sky-2026-10" this is 17 - 8 = 9; an id shorter than 8 characters gives 0 instead of
  // wrapping round.
  const size_t nameLength = quizId.size() - std::min(quizId.size(), monthLength);
  const auto month = DateTime::Parse(quizId.substr(nameLength) + "-01", "-yyyy-MM-dd");
  return month ? QuizRun{quizId.substr(0, nameLength), month} : QuizRun{quizId, std::nullopt};
}

std::map<int64_t, int> QuizScores(Call& call, const std::string& quizId) {
  std::map<int64_t, int> scores;
  for (const auto& [userId, score] :
       call.database.Rows<int64_t, int>("select user, score from quiz_answers where quiz = ? and is_finished", quizId))
    scores[userId] = score;
  return scores;
}

}  // namespace vexmo::server
