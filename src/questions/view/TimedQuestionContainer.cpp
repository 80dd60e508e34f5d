/*
 * Runs a fixed number of questions against the clock, with the rest of the list as spares.
 * NextQuestion deals a card and its answers, a tap or time-out is judged and booked before the
 * base class shows the result, and ReplaceQuestion puts a spare in a failed question's place. The
 * timer pauses with the shop.
 */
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
  // The count is capped by what there is: 10 wanted with 8 given plays 8 and leaves no spares.
  _questionCount = std::min(count, int(questions.size()));
  _replaced = 0;
  _isSettled = true;  // until a question is seen
  Init("1", 1, std::move(questions), std::move(categories), true);
}

// ---- a question

void TimedQuestionContainer::NextQuestion() {
  // Runs as the flip starts. The answers come in while the card still turns, but take no taps
  // until the flip is complete.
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
  // The index steps back so that the next flip lands on the same place again. With 12 questions
  // and a count of 10, a failure at 3 swaps 3 with 10, the next failure swaps with 11, and a third
  // with 10 again. Without spares the same question returns, and its own index is the answer.
  const int failed = _currentQuestionIndex--, spares = int(_questions.size()) - _questionCount;
  if (spares < 1) return failed;
  const int spare = _questionCount + _replaced++ % spares;
  std::swap(_questions.at(failed), _questions.at(spare));
  // Pictures are kept by question index, so they have to move along with the questions.
  _card->Downloads().SwapImageData(failed, spare);
  return spare;
}

void TimedQuestionContainer::OnAnswerButtonClick(int answerIndex) {
  // Tests whether there is a verdict, not which: a loss holds false and is booked too.
  if (const std::optional<bool> isWon = Judge(answerIndex)) OnDecided(*isWon);
  QuestionContainerBase::OnAnswerButtonClick(answerIndex);
}

std::optional<bool> TimedQuestionContainer::Judge(int answerIndex) {
  // A time-out isn't the correct answer either, so it ends the run like a wrong one.
  if (answerIndex != AnswerIndex::Correct) return false;
  return IsLastQuestion() ? std::optional(true) : std::nullopt;
}

void TimedQuestionContainer::NoteAnswer(int answerIndex) {
  if (const auto* button = GetAnswerButtonByAnswerIndex(answerIndex))
    Tracking::TrackGuiInteractionAutoView(button->Name(), answerIndex == AnswerIndex::Correct ? "Correct" : "Wrong");
  else
    GameSounds::PlayQuestionAnswerWrong();
}

// ---- the timer rests while the shop is open

void TimedQuestionContainer::StartQuestionTimer() {
  QuestionContainerBase::StartQuestionTimer();
  // A question can start its timer while the shop is open; it then begins paused.
  _timer->Pause(_isShopOpen);
}

void TimedQuestionContainer::OnShopPopupToggled(const economy::ShopPopupToggledMessage& message) {
  _isShopOpen = message.isShopPopupOpen;
  // A timer that isn't running is left alone; StartQuestionTimer applies the flag later.
  if (_timer->IsRunning()) _timer->Pause(_isShopOpen);
}

}  // namespace vexmo::questions
