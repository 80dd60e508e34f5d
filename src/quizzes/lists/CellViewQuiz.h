/*
 * Carries one quiz and the two colours of its row to the list.
 */
#pragma once

#include "quizzes/special/SpecialQuizDataModel.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::quizzes {

struct QuizCellData : ui::FixedCellData<240> {
  QuizRef QuizData;
  Colour PrimaryColor, SecondaryColor;
};

}  // namespace vexmo::quizzes
