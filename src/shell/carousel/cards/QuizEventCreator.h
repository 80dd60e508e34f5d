/*
 * Declares the base that the creators of quiz cards build on, with shared helpers and a single way
 * to make a card.
 */
#pragma once

#include "quizzes/special/ClassicSpecialGameViewModel.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "shell/carousel/cards/QuizEventCellData.h"

namespace vexmo::shell {

class QuizEventCreator : public EventsViewDataCreator {
 protected:
  static quizzes::VexmoSpecialQuizzesMethods& Quizzes();
  static bool IsUnlockable(const quizzes::QuizRef& quiz);
  static EventViewEventState GetQuizState(const quizzes::QuizRef& quiz);

  // The caller supplies the state, since GetQuizState can't yield Upcoming for a locked quiz.
  std::shared_ptr<QuizEventCellData> CreateCard(const quizzes::QuizRef& quiz, EventViewEventState state,
                                                std::string_view ownKey = {});
};

}  // namespace vexmo::shell
