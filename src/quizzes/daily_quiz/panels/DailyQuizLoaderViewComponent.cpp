/*
 * Starts the fetch and looks once a frame until questions are there. The first look waits a frame,
 * so onComplete never runs inside Show; an empty set reports false.
 */
#include "quizzes/daily_quiz/panels/DailyQuizLoaderViewComponent.h"

namespace vexmo::quizzes {

void DailyQuizLoaderViewComponent::Show(std::shared_ptr<DailyQuizGameData> data, Action<bool> onComplete) {
  Activate();
  StartRoutine(Load(std::move(data), std::move(onComplete)));
}

Routine DailyQuizLoaderViewComponent::Load(std::shared_ptr<DailyQuizGameData> data, Action<bool> onComplete) {
  data->GetQuestionsForChosenCategories();
  do co_await NextFrame();
  while (!data->HasQuestions());
  onComplete(!data->Questions->empty());
}

const Register<DailyQuizLoaderViewComponent> registered;

}  // namespace vexmo::quizzes
