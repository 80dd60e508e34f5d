/*
 * Keeps the points label in step with the timer and tints it for a right or wrong answer.
 */
#include "party/round/PartyTimer.h"

#include "party/model/PartyScoreHelper.h"

namespace vexmo::party {

namespace {
constexpr double TintSeconds = 0.25;
}  // namespace

void PartyTimer::Awake() {
  if (_timerController) _timerController->OnTimerUpdated.Add({this, &PartyTimer::OnTimerUpdated});
}

void PartyTimer::ResetTimer(float delay) {
  Tween::Colour(*_labelImage, _regularBackgroundColor, TintSeconds).Delay(delay);
  CallAfter(delay, [this] { SetText(std::to_string(Max)); });
}

void PartyTimer::OnAnswer(bool isCorrect) {
  // Drops the text change that ResetTimer may have pending, so it can't overwrite the score shown
  // for the answer.
  CancelDelayedCalls();
  Tween::StopAllOf(*_labelImage);
  Tween::Colour(*_labelImage, isCorrect ? _correctBackgroundColor : _wrongBackgroundColor, TintSeconds);
}

void PartyTimer::OnTimerUpdated(float timeLeft) {
  SetText(std::to_string(Min + PartyScoreHelper::GetScoreForNormalizedValue(timeLeft, Max)));
}

const Register<PartyTimer> registered;

}  // namespace vexmo::party
