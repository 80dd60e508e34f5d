#include "quizzes/special/ClassicSpecialGameViewModel.h"

#include "quizzes/special/SpecialQuizDataModel.h"
#include "shell/GameType.h"

namespace vexmo::quizzes {

ClassicSpecialGameViewModel::ClassicSpecialGameViewModel(const SpecialQuizDataModel& quiz)
    : QuizId(quiz.quizId),
      GameType(quiz.GetSpecialQuizType() == SpecialQuizType::Monthly ? shell::GameType::Monthly
                                                                     : shell::GameType::Special),
      StartTime(quiz.publicationDateRange.lower) {}

}  // namespace vexmo::quizzes
