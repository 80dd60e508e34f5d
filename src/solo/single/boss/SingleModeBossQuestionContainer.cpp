/*
 * Plays the race against a boss on top of the general race container. Init trims the questions and
 * the boss's answers to the same length and hands them on. During play, Score writes the player's
 * result into the shared game data. OnDecided reads both totals from there, books the win or loss
 * and tracks it.
 */
#include "solo/single/boss/SingleModeBossQuestionContainer.h"

#include "solo/single/SingleModeScoreHelper.h"
#include "solo/single/SingleModeService.h"
#include "solo/single/level/LevelTracking.h"

namespace vexmo::solo {

using questions::AnswerIndex;
using Container = SingleModeBossQuestionContainer;

void Container::Init(SingleModeGameData& gameData, SingleModeParticipantsView& participants) {
  _gameData = gameData;
  _timerLabel->Min = 0;
  _timerLabel->Max = SingleModeGameData::GetTimerScore();
  // This is a copy, so the trimming below leaves the list in the game data whole.
  questions::QuestionList own = gameData.Questions.value();
  // Never lengthens the list, which would add blank questions: with a count of 10, 12 fetched
  // questions become 10 and 7 stay 7. A count of 0 is treated as 1.
  own.resize(std::min(own.size(), size_t(std::max(gameData.LevelConfig.questionCount, 1))));
  // The boss scores nothing on questions that never came.
  auto& bossAnswers = gameData.Opponents.at(0).AnswerData;
  bossAnswers.resize(std::min(bossAnswers.size(), own.size()));
  InitRace(std::move(own), {gameData.CategoryData.begin(), gameData.CategoryData.end()}, participants);
  _card->CategoryImageDownloadingText().SetActive(false);
  _avatarAnswerController->InitAvatars(gameData);
}

void Container::ShowCategoryOf(const questions::QuestionDataModel& question) {
  _card->Front().SetContent(
      questions::CardStack::CategoryOrFirst(_categoriesData, question, "Using fallback category in SingleMode"));
}

void Container::OnSetAnswerLayout() {
  _avatarAnswerController->HideAllMarkers();
  RaceQuestionContainer::OnSetAnswerLayout();
}

void Container::OnAnswersShown(int questionIndex) {
  RaceQuestionContainer::OnAnswersShown(questionIndex);
  _participantView->SetStateQuestionActive(true);
}

void Container::ShowTimer(bool show, bool animated) {
  RaceQuestionContainer::ShowTimer(show, animated);
  // Showing the timer wakes the switcher, while hiding it ends the participants' active state that
  // OnAnswersShown began.
  show ? _timerSwitcher->SetActive(true) : _participantView->SetStateQuestionActive(false);
}

void Container::Score(int answerIndex, float timeLeft) {
  const bool isCorrect = answerIndex == AnswerIndex::Correct;
  const int points =
      isCorrect ? SingleModeScoreHelper::GetScoreForNormalizedValue(timeLeft, SingleModeGameData::GetTimerScore()) : 0;
  _timerSwitcher->SetActive(false);
  // A right answer leaves the label as it stands.
  if (!isCorrect) _timerLabel->SetText("0");
  // The time left is kept for a wrong answer too, though it earns no points.
  _gameData->SetLocalPlayerScoreForQuestion(_currentQuestionIndex, {points, answerIndex, isCorrect, timeLeft});
}

// A race that outlasted its event counts for nothing.
void Container::OnDecided(bool isWon) {
  auto& service = SingleModeService::Instance();
  if (!service.IsEventActive(_gameData->EventId)) return;
  // A loss counts even on a level won before, but a win counts only the first time. Otherwise
  // replaying an old level would move the progress on. Either way the finish is tracked.
  if (!isWon)
    service.RegisterLoss();
  else if (!_gameData->IsWonAlready())
    service.RegisterVictory();
  TrackLevelFinished(*_gameData, isWon, _gameData->LocalPlayerData.GetFinalScore(),
                     _gameData->Opponents.at(0).GetFinalScore());
}

const Register<Container> registered;

}  // namespace vexmo::solo
