#include "solo/single/boss/SingleModeBossQuestionContainer.h"

#include "solo/single/SingleModeScoreHelper.h"

namespace vexmo::solo {

using questions::AnswerIndex;
using Container = SingleModeBossQuestionContainer;

const RegisterComponent<Container> bossQuestionContainer("SingleModeBossQuestionContainer");

void Container::Init(SingleModeGameData& gameData, SingleModeParticipantsView& participants) {
  _participantView = participants;
  _timerLabel->Min = 0;
  _timerLabel->Max = SingleModeGameData::GetTimerScore();
  InitLevel(gameData);
  // The boss scores nothing on questions that never came.
  auto& bossAnswers = gameData.Opponents.at(0).AnswerData;
  bossAnswers.resize(std::min(bossAnswers.size(), _questions.size()));
  _card->CategoryImageDownloadingText().SetActive(false);
  _card->SetCardFrontActive(false);
  _avatarAnswerController->InitAvatars(gameData);
}

Routine Container::RunQuestionFlow() {
  _isSettled = false;
  const int number = _currentQuestionIndex + 2;
  _roundSign->ShowSign(number, number == int(_questions.size()));
  _roundSign->HideSign(0.6f);
  _participantView->SetStateQuestionStart();
  co_await Seconds{0.85};

  ShowCategoryOf(_questions.at(number - 1));
  co_await DealNextCard();
  _countdown->Object().SetActive(true);
  _countdown->StartCountDown({this, [this](bool) { ShowAnswers(); }});
}

void Container::OnSetAnswerLayout() {
  _avatarAnswerController->HideAllMarkers();
  _answers->SetQuestion(CurrentQuestion(), AnswerClick());
}

void Container::OnQuestionWillShow(int questionIndex) {
  Text& counter = _card->Back().NumberText();
  counter.Object().SetActive(true);
  counter.Content = fmt::format("{}/{}", questionIndex + 1, _questions.size());
}

void Container::ShowAnswers() {
  ShowTimer(true, true);
  AnimateShowAnswers(AnswerIndex::Count, {this, [this] { OnAnswersShown(_currentQuestionIndex); }});
}

void Container::OnAnswersShown(int questionIndex) {
  LevelQuestionContainer::OnAnswersShown(questionIndex);
  _participantView->SetStateQuestionActive(true);
}

void Container::ShowTimer(bool show, bool animated) {
  _timerController->SetActive(show, animated);
  if (!show) return;
  _timerSwitcher->SetActive(true);
  _timerController->UpdateTimer(1);  // an answer that comes before it starts has all the time left
}

void Container::OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) {
  NoteAnswer(answerIndex);
  const bool isCorrect = answerIndex == AnswerIndex::Correct;
  const float timeLeft = _timerController->GetCurrentNormValue();
  _timerSwitcher->SetActive(false);
  if (!isCorrect) _timerLabel->SetText("0");

  const int points =
      isCorrect ? SingleModeScoreHelper::GetScoreForNormalizedValue(timeLeft, SingleModeGameData::GetTimerScore()) : 0;
  _gameData->SetLocalPlayerScoreForQuestion(questionIndex, {points, answerIndex, isCorrect, timeLeft});
  _participantView->SetAnswersOnParticipants(questionIndex);
  StartRoutine(ShowParticipantUpdateView(std::move(onConfirmed)));
}

Routine Container::ShowParticipantUpdateView(Action<> onConfirmed) {
  co_await Seconds{1.5};
  _participantView->SetStateQuestionActive(false);
  AnimateHideQuestion(false, {this, [this, onConfirmed] {
                                SetAnswerUIActive(false);
                                onConfirmed();
                              }});

  co_await _participantView->ShowScores(_currentQuestionIndex, IsLastQuestion());
  IsLastQuestion() ? OnRoundCompleted() : OnShown();
}

}  // namespace vexmo::solo
