/*
 * Plays a single question in the container and passes its answer and its end on to the view model.
 */
#include "quizzes/daily_question/DailyQuestionQuestionViewController.h"

namespace vexmo::quizzes {

void DailyQuestionQuestionViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<DailyQuestionQuestionViewModel>(viewModel);
  // The callback holds the model itself, so it can still report after SetModel has returned. Other
  // states of the question are passed over.
  _container->OnQuestionStateChanged.Add({this, [model](const questions::QuestionData& question) {
                                            if (question.State == questions::QuestionContainerState::AnswerSelected)
                                              model->OnAnswered(question.LastAnswerCorrect);
                                          }});
  const Action<questions::GameEndData> onEnd(this, [this, model](questions::GameEndData end) {
    // The model hears of the end before the view is left.
    model->OnGameEnd(end);
    Navigateback();
  });
  _container->Init("-1", 0, {model->QuestionModel}, {model->CategoryDataModel}, onEnd);
}

const Register<DailyQuestionQuestionViewController> registered;

}  // namespace vexmo::quizzes
