/*
 * Repeats the start that led to this popup, then closes it.
 */
#include "quizzes/daily_quiz/DailyQuizFTUEPopup.h"

#include "quizzes/daily_quiz/DailyQuizService.h"

namespace vexmo::quizzes {

void DailyQuizFTUEPopup::OnButtonClick() {
  // Emptied before the start, so another click only navigates back.
  if (const auto model = std::exchange(_model, nullptr))
    DailyQuizService::Instance().StartDailyQuiz(model->InstanceId, model->EntryPoint);
  Navigateback();
}

const Register<DailyQuizFTUEPopup> registered;

}  // namespace vexmo::quizzes
