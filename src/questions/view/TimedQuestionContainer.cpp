#include "questions/view/TimedQuestionContainer.h"

#include "economy/shop/ShopPopupToggledMessage.h"
#include "services/audio/GameSounds.h"
#include "services/bus/Broadcaster.h"
#include "tracking/Tracking.h"

namespace vexmo::questions {

using services::GameSounds;
using tracking::Tracking;

void TimedQuestionContainer::Awake() {
  QuestionContainerBase::Awake();
  services::Broadcaster::Subscribe<economy::ShopPopupToggledMessage>().Do(
      {this, &TimedQuestionContainer::OnShopPopupToggled});
}

void TimedQuestionContainer::InitRun(QuestionList questions, int count, CategoryList categories) {
  for (auto& category : categories) std::ranges::replace(category.name, '\n', ' ');
  _questionCount = std::min(count, int(questions.size()));
  _replaced = 0;
  Init("1", 1, std::move(questions), std::move(categories), true);
}

// ---- a question

void TimedQuestionContainer::NextQuestion() {
  _isSettled = false;
  const auto deal = [this] {
    ShowCategoryOf(CurrentQuestion());
    AnimateShowAnswers(Alternatives(), {this, [this] { OnAnswersShown(_currentQuestionIndex); }});
    SetAnswerUIInteraction(false);
  };
  ShowNextQuestionWithFlip({this, deal}, {this, [this] { SetAnswerUIInteraction(true); }});
  Tracking::TrackGuiInteractionAutoView(_continueButton->Name());
}

// The question goes behind the run with its picture, and comes back once the spares are used up.
int TimedQuestionContainer::ReplaceQuestion() {
  const int failed = _currentQuestionIndex--, spares = int(_questions.size()) - _questionCount;
  if (spares < 1) return failed;
  const int spare = _questionCount + _replaced++ % spares;
  std::swap(_questions.at(failed), _questions.at(spare));
  _card->Downloads().SwapImageData(failed, spare);
  return spare;
}

void TimedQuestionContainer::OnAnswersShown(int) {
  if (!_isSettled) StartQuestionTimer();
}

void TimedQuestionContainer::OnAnswerButtonClick(int answerIndex) {
  _isSettled = true;
  if (const std::optional<bool> isWon = Judge(answerIndex)) OnDecided(*isWon);
  QuestionContainerBase::OnAnswerButtonClick(answerIndex);
}

std::optional<bool> TimedQuestionContainer::Judge(int answerIndex) {
  if (answerIndex != AnswerIndex::Correct) return false;
  return IsLastQuestion() ? std::optional(true) : std::nullopt;
}

void TimedQuestionContainer::NoteAnswer(int answerIndex) {
  if (const auto* button = GetAnswerButtonByAnswerIndex(answerIndex))
    Tracking::TrackGuiInteractionAutoView(button->Name(), answerIndex == AnswerIndex::Correct ? "Correct" : "Wrong");
  else
    GameSounds::PlayQuestionAnswerWrong();
}

// ---- the way on

void TimedQuestionContainer::ShowContinueButton(Action<> onClick) {
  GameSounds::PlayQuestionContinueButtonAnimateIn();
  _continueButton->SetInteractable(true);
  _continueButton->OnClick.Clear();
  _continueButton->OnClick.Add({this, [this, onClick] {
                                  HideContinueButton();
                                  onClick();
                                }});
  _continueButton->Show();
}

void TimedQuestionContainer::HideContinueButton(Action<> onComplete) {
  GameSounds::PlayQuestionContinueButtonAnimateOut();
  _continueButton->Hide(std::move(onComplete));
}

void TimedQuestionContainer::CardButtonClick() {
  if (_continueButton) _continueButton->Click();
}

// ---- the timer

// An answer that comes before it starts has all the time left.
void TimedQuestionContainer::ShowTimer(bool show, bool animated) {
  _timerController->SetActive(show, animated, 0.5f, show ? 0.25f : 0);
  if (show) _timerController->UpdateTimer(1);
}

void TimedQuestionContainer::StartQuestionTimer() {
  GameSounds::PlayQuestionTimerCountdown();
  _timerController->StartTimer(GetTimerDuration());
  _timerController->Pause(_isShopOpen);
}

void TimedQuestionContainer::StopTimer() {
  if (_timerController && _timerController->IsRunning()) _timerController->StopTimer();
}

void TimedQuestionContainer::OnShopPopupToggled(const economy::ShopPopupToggledMessage& message) {
  _isShopOpen = message.isShopPopupOpen;
  if (_timerController->IsRunning()) _timerController->Pause(_isShopOpen);
}

}  // namespace vexmo::questions
