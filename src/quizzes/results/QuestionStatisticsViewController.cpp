/*
 * Fills a scrolling list with one cell per question of the cached quiz, under a heading for the
 * same quiz. SetModel() starts both from the model's quiz id.
 */
#include "quizzes/results/QuestionStatisticsViewController.h"

#include "quizzes/results/CellQuestionStatistics.h"

namespace vexmo::quizzes {

void QuestionStatisticsViewScroller::AddCells() {
  AddSpaceCell(26);
  // Without a cached quiz the list is just its two spaces.
  if (const QuizRef quiz = FindCachedQuiz(_model->QuizId))
    for (int position = 0; position < int(quiz->questions.size()); ++position)
      AddCell<QuestionStatisticsCellData>(position, quiz);
  AddSpaceCell(26);
}

void QuestionStatisticsViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<QuestionStatisticsViewModel>(viewModel);
  if (!model) return;
  _heading->Show(model->QuizId);
  _scroller->Init(model);
}

const Register<QuestionStatisticsViewScroller, QuestionStatisticsViewController> registered;

}  // namespace vexmo::quizzes
