#include "server/quizzes/QuizResults.h"

namespace vexmo::server {

std::map<int64_t, int> QuizScores(Call& call, const std::string& quizId) {
  std::map<int64_t, int> scores;
  for (const auto& [userId, score] :
       call.database.Rows<int64_t, int>("select user, score from quiz_answers where quiz = ? and is_finished", quizId))
    scores[userId] = score;
  return scores;
}

}  // namespace vexmo::server
