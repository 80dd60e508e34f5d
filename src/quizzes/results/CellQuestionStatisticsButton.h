/*
 * Carries the action that the button's row runs when tapped.
 */
#pragma once

#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::quizzes {

struct QuestionStatisticsButtonCellData : ui::FixedCellData<144> {
  Action<> OnButtonTapped;
};

}  // namespace vexmo::quizzes
