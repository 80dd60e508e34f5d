/*
 * Adds a progress counter to the generic continue popup, with one mark for each question already
 * answered.
 */
#include "quizzes/daily_quiz/round/DailyQuizContinueAdPopup.h"

namespace vexmo::quizzes {

void DailyQuizContinueAdPopup::SetModel(const ui::ViewModelRef& viewModel) {
  GenericContinueAdPopup::SetModel(viewModel);
  const auto model = ui::ModelAs<DailyQuizContinueAdPopupModel>(viewModel);
  // Without a model of this popup's own type the counter stays as it was, though the base class
  // has been set up.
  if (!model) return;
  _counter->Init(model->QuestionCount);
  for (int answered = 0; answered < model->QuestionsAnswered; ++answered) _counter->AddCorrectAnswer(false);
  _counter->FadeIn(0.1f);
}

const Register<DailyQuizContinueAdPopup> registered;

}  // namespace vexmo::quizzes
