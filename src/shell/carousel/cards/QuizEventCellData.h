#pragma once

#include "quizzes/special/SpecialQuizDataModel.h"
#include "shell/carousel/EventsViewDataCreator.h"

namespace vexmo::shell {

struct QuizEventCellData : EventsViewScrollItemData {
  quizzes::QuizRef QuizData;
  int UnlockLevel = 0;  // of one that is still locked

  std::string Identifier() const override { return QuizData->quizId; }
};

}  // namespace vexmo::shell
