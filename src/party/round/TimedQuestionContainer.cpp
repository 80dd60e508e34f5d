/*
 * Deals question cards and runs the timer for them. NoteAnswer sets _isSettled and OnAnswersShown
 * reads it, so an answer tapped before all have arrived keeps the timer from starting.
 */
#include "party/round/TimedQuestionContainer.h"

#include "services/audio/GameSounds.h"
#include "tracking/Tracking.h"

namespace vexmo::party {

using questions::AnswerIndex;
using services::GameSounds;

Routine TimedQuestionContainer::DealNextCard() {
  // The promises turn callbacks into waits, so the flip begins only once the card has been shown.
  const Promise<> shown, flipped;
  ShowCategoryCard([shown] { shown.Resolve(); });
  co_await shown;
  co_await Seconds{0.15};
  ShowNextQuestionWithFlip({}, [flipped] { flipped.Resolve(); });
  co_await flipped;
  co_await Seconds{0.4};
}

void TimedQuestionContainer::NoteAnswer(int answerIndex) {
  _isSettled = true;
  // A time-out has no button, so that case gets the sound instead.
  if (const auto* button = GetAnswerButtonByAnswerIndex(answerIndex))
    tracking::Tracking::TrackGuiInteractionAutoView(button->Name(),
                                                    answerIndex == AnswerIndex::Correct ? "Correct" : "Wrong");
  else
    GameSounds::PlayQuestionAnswerWrong();
}

void TimedQuestionContainer::OnAnswersShown(int) {
  if (!_isSettled) StartQuestionTimer();
}

void TimedQuestionContainer::StartQuestionTimer() {
  GameSounds::PlayQuestionTimerCountdown();
  _timerController->StartTimer(GetTimerDuration());
}

void TimedQuestionContainer::StopTimer() {
  if (_timerController && _timerController->IsRunning()) _timerController->StopTimer();
}

}  // namespace vexmo::party
