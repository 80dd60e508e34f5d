/*
 * Runs a countdown as a tween of the share of time left, from 1 to 0, and tells the display and
 * the listeners at each step. StartTimer and a return from the background both go through
 * CountDownFrom, whose end calls TimeIsUp. _currentNormalizedTime is the value they share: the
 * background sums start from it, and GetCurrentNormValue reads it even after a stop.
 */
#include "questions/timer/TimerController.h"

#include "engine/core/Clock.h"
#include "services/audio/GameSounds.h"

namespace vexmo::questions {

void TimerController::StartTimer(float seconds) {
  ResetUI();
  // Also lifts _currentNormalizedTime to 1; left at an old 0, the first step would look like time
  // given back and complete the tween.
  UpdateTimer(1);
  _timerDurationSeconds = seconds;
  _leftAt.reset();
  _timerIsRunning = true;
  _isPaused = false;
  CountDownFrom(1);
}

void TimerController::CountDownFrom(float normalizedTime) {
  StopTweens();
  const auto show = [this](float value) {
    if (value > _currentNormalizedTime) return _timerTween.Complete();  // time is never given back
    UpdateTimer(value);
  };
  const auto end = [this] {
    UpdateTimer(0);
    TimeIsUp();
  };
  // The duration shrinks with the share left, so the pace holds: 0.5 of 20 seconds runs for 10.
  _timerTween = Tween::Value(this, normalizedTime, 0, normalizedTime * _timerDurationSeconds, show)
                    .Ease(Ease::Linear)
                    .OnComplete({this, end});
  if (_isPaused) _timerTween.Pause();
}

void TimerController::StopTweens() {
  _timerTween.Stop();
  _resetTween.Stop();
}

void TimerController::StopTimer() {
  _timerTween.Stop();
  _timerIsRunning = false;
  services::GameSounds::StopQuestionTimerCountdown();
}

void TimerController::OnDestroy() {
  if (_timerIsRunning) StopTimer();
}

void TimerController::Pause(bool pause) {
  _isPaused = pause;
  pause ? _timerTween.Pause() : _timerTween.Resume();
}

void TimerController::TimeIsUp() {
  // Stopped first, so a listener that starts the timer again isn't cut off afterwards.
  StopTimer();
  OnTimeIsUp();
}

void TimerController::UpdateTimer(float normalizedTime) {
  _currentNormalizedTime = normalizedTime;
  _timerUI->UpdateTimer(normalizedTime);
  OnTimerUpdated(normalizedTime);
}

void TimerController::ResetAnimated() {
  _resetTween.Stop();
  const float seconds = (1 - _currentNormalizedTime) * 0.1f + 0.5f;
  _resetTween = Tween::Value(this, _currentNormalizedTime, 1, seconds, &TimerController::UpdateTimer)
                    .Ease(Ease::InOutQuad)
                    .OnComplete({this, &TimerController::ResetUI});
}

void TimerController::SetActive(bool active, bool animated, float duration, float delay) {
  // A fade-out still under way would otherwise end by switching off an object just shown.
  Tween::StopAllOf(*_canvasGroup);
  if (!animated) {
    _canvasGroup->Alpha = 1;
    return Object().SetActive(active);
  }
  Tween fade = Tween::Alpha(*_canvasGroup, active ? 1 : 0, duration).Delay(delay);
  if (active) {
    fade.From(0);
    Object().SetActive(true);
  } else {
    fade.OnComplete({this, [this] { Object().SetActive(false); }});
  }
}

void TimerController::OnGameLeft() {
  if (!_timerIsRunning || _isPaused) return;
  StopTweens();
  _leftAt = Clock::SinceStart();
}

void TimerController::OnGameBack() {
  const std::optional<double> leftAt = std::exchange(_leftAt, std::nullopt);
  if (!_timerIsRunning || !leftAt) return;
  // With a 20-second timer, 0.5 left and 4 seconds away: 0.5 - 0.2 = 0.3, so 6 seconds remain.
  const float left = _currentNormalizedTime - float(Clock::SinceStart() - *leftAt) / _timerDurationSeconds;
  UpdateTimer(std::max(left, 0.f));
  left > 0 ? CountDownFrom(left) : TimeIsUp();
}

const Register<TimerController> registered;

}  // namespace vexmo::questions
