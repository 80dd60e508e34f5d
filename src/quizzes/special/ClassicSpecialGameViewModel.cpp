/*
 * Fits a special quiz into the duel's game screen. The view model keeps the quiz's id and not the
 * quiz, so its methods look the quiz up in the module's cache when they need it; the card picture,
 * end card and top lists fall away if it is gone. CreateRoundManager() starts the play,
 * OnFinished() and TopLists() deal with its end, and GiveUp() cuts it short.
 */
#include "quizzes/special/ClassicSpecialGameViewModel.h"

#include "ads/AdsConfig.h"
#include "ads/PlacementName.h"
#include "backend/HubModules.h"
#include "duel/GameType.h"
#include "duel/turn/TurnStore.h"
#include "duel/view/ClassicGameViewController.h"
#include "duel/view/GameAnalytics.h"
#include "quizzes/results/CompletedSpecialQuizViewController.h"
#include "quizzes/results/SpecialQuizEndCardPopup.h"
#include "quizzes/special/SpecialQuizPayloadReadyListener.h"
#include "quizzes/special/SpecialRoundManager.h"
#include "quizzes/special/UnlockableQuizDataModel.h"
#include "services/texts/Localisation.h"

namespace vexmo::quizzes {

namespace {

VexmoSpecialQuizzesMethods& Module() { return *backend::FindModule<VexmoSpecialQuizzesMethods>(); }

}  // namespace

ClassicSpecialGameViewModel::ClassicSpecialGameViewModel(const SpecialQuizDataModel& quiz) : QuizId(quiz.quizId) {
  StartTime = quiz.publicationDateRange.lower;
  // A type that isn't monthly counts as special here, an invalid one included.
  GameType = quiz.GetSpecialQuizType() == SpecialQuizType::Monthly ? duel::GameType::Monthly : duel::GameType::Special;
}

// The quiz must be in the cache, or the SpecialRoundManager constructor throws. The request goes
// out after the manager is built, so play starts from the cached quiz and a failed request doesn't
// stop it.
std::unique_ptr<duel::IRoundManager> ClassicSpecialGameViewModel::CreateRoundManager() {
  auto manager = std::make_unique<SpecialRoundManager>(
      QuizId, Module(), duel::OpenTurnStore(), std::make_shared<SpecialQuizPayloadReadyListener>(QuizId, Module()));
  Module().RequestQuiz(QuizId).Catch([](const std::exception&) {});  // another device may have played on
  return manager;
}

void ClassicSpecialGameViewModel::GiveUp(duel::ClassicGameViewController& screen) const {
  using services::Localisation;
  // Sends the answers given so far and leaves the screen without waiting for the outcome.
  const auto skip = [&screen, id = QuizId] {
    Module().SubmitQuizAnswers(id, Module().TryGetCurrentAnswers(id), true).Catch([](const std::exception&) {
    });  // logged there
    screen.BackToMainView();
  };
  Confirm(Localisation::Text("QUIZ_NOT_INTERESTED"), Localisation::Text("QUIZ_NOT_INTERESTED_MESSAGE"),
          Localisation::Text("QUIZ_NOT_INTERESTED"), Localisation::Text("GENERAL_CANCEL"), {&screen, skip});
}

const char* ClassicSpecialGameViewModel::GetAdPlacement(int nextRound, bool) const {
  // Odd rounds are due: 1 and 3 give the placement, 2 gives null unless the config asks for ads
  // every round.
  const bool isDue = nextRound % 2 == 1 || ads::AdsConfig::GetConfig().AdsEveryRoundEnabled;
  return isDue ? ads::PlacementName::InterstitialSpecialQuiz : nullptr;
}

std::string ClassicSpecialGameViewModel::GetCardPicture() const {
  const QuizRef quiz = Module().TryGetQuizFromCache(QuizId);
  return quiz ? quiz->GetCardImageUriForResolution() : "";
}

void ClassicSpecialGameViewModel::OnFinished(const duel::ClassicGameViewController& screen) const {
  duel::GameAnalytics(screen).QuizFinished();
  if (const QuizRef quiz = Module().TryGetQuizFromCache(QuizId)) SpecialQuizEndCardPopup::ShowAfter(*quiz, screen);
}

Action<> ClassicSpecialGameViewModel::TopLists() const {
  const QuizRef quiz = Module().TryGetQuizFromCache(QuizId);
  // An empty action means there are no lists to open.
  if (!quiz || std::dynamic_pointer_cast<UnlockableQuizDataModel>(quiz)) return {};
  return [id = QuizId] { CompletedSpecialQuizViewController::Open(id); };
}

}  // namespace vexmo::quizzes
