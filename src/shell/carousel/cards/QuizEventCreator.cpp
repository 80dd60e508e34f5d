/*
 * Gives the quiz creators their common steps, from finding the quiz module and judging a quiz's
 * state to building a card that opens its game.
 */
#include "shell/carousel/cards/QuizEventCreator.h"

#include "backend/HubModules.h"
#include "duel/view/OpenGameView.h"
#include "quizzes/special/UnlockableQuizDataModel.h"

namespace vexmo::shell {

using quizzes::QuizRef;

quizzes::VexmoSpecialQuizzesMethods& QuizEventCreator::Quizzes() {
  return *backend::FindModule<quizzes::VexmoSpecialQuizzesMethods>();
}

bool QuizEventCreator::IsUnlockable(const QuizRef& quiz) {
  // Also false for a null quiz, as dynamic_cast passes null through, so callers can use it on a
  // failed cache lookup.
  return dynamic_cast<quizzes::UnlockableQuizDataModel*>(quiz.get());
}

EventViewEventState QuizEventCreator::GetQuizState(const QuizRef& quiz) {
  // A quiz still to be published counts as Active unless completed; Upcoming never comes from
  // here.
  return !quiz->HasCompleted() && (quiz->IsAvailable() || quiz->publicationDateRange.IsUpcoming())
             ? EventViewEventState::Active
             : EventViewEventState::Finished;
}

std::shared_ptr<QuizEventCellData> QuizEventCreator::CreateCard(const QuizRef& quiz, EventViewEventState state,
                                                                std::string_view ownKey) {
  const auto card = CreateInstance<QuizEventCellData>(EventViewEventType::SpecialQuiz, state, ownKey);
  card->QuizData = quiz;
  card->OnClick = [quiz] { duel::OpenGameView(std::make_shared<quizzes::ClassicSpecialGameViewModel>(*quiz)); };
  return card;
}

}  // namespace vexmo::shell
