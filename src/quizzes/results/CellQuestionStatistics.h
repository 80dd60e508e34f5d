/*
 * Carries a question's position in the whole quiz, and the quiz itself, to the row with its
 * statistics.
 */
#pragma once

#include "quizzes/special/SpecialQuizDataModel.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::quizzes {

struct QuestionStatisticsCellData : ui::FixedCellData<1250> {
  int GlobalQuestionIndex;
  QuizRef QuizModel;

  // The position counts from zero and must lie within the quiz's questions.
  QuestionStatisticsCellData(int position, QuizRef quiz) : GlobalQuestionIndex(position), QuizModel(std::move(quiz)) {}
};

}  // namespace vexmo::quizzes
