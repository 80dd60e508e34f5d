/*
 * Looks quizzes up in the special quiz module's cache and shows a quiz's name and starting month.
 */
#include "quizzes/results/QuizHeading.h"

#include "backend/HubModules.h"
#include "engine/core/Culture.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"

namespace vexmo::quizzes {

QuizRef FindCachedQuiz(const std::string& quizId) {
  const auto* quizzes = backend::FindModule<VexmoSpecialQuizzesMethods>();
  return quizzes ? quizzes->TryGetQuizFromCache(quizId) : nullptr;
}

// A quiz that isn't cached blanks both texts, so nothing stays from a quiz shown earlier.
void QuizHeading::Show(const std::string& quizId) {
  const QuizRef quiz = FindCachedQuiz(quizId);
  _title->Content = quiz ? quiz->name : "";
  _description->Content = quiz ? Culture::MonthName(quiz->publicationDateRange.lower.Month()) : "";
}

const Register<QuizHeading> registered;

}  // namespace vexmo::quizzes
