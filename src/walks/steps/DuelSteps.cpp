/*
 * Opens duels directly, past the menus that lead to them: one against a random opponent, or a
 * special quiz by its ID.
 */
#include "backend/HubModules.h"
#include "duel/view/OpenGameView.h"
#include "quizzes/special/ClassicSpecialGameViewModel.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

void OpenQuiz(Walk& walk, const std::string& quizId) {
  const auto quiz = backend::FindModule<quizzes::VexmoSpecialQuizzesMethods>()->RequestQuiz(quizId);
  // The view model is built from the answer, so the walk lets time pass until the request is no
  // longer pending.
  walk.WaitUntil([&] { return !quiz.IsPending(); });
  duel::OpenGameView(std::make_shared<quizzes::ClassicSpecialGameViewModel>(*quiz.Get()));
}

// open random-duel | open quiz ID
const Steps registered([](Walk& walk) {
  using Duel = duel::ClassicDefaultGameViewModel;
  walk.Teach("open random-duel", [](const Step&) {
    duel::OpenGameView(std::make_shared<Duel>(Duel::StartReasons::RandomOpponent, "", true));
  });
  walk.Teach("open quiz", [&walk](const Step& step) { OpenQuiz(walk, step.Word(2)); });
});

}  // namespace

}  // namespace vexmo::walks
