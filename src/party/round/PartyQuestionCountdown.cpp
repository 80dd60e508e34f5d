/*
 * Shows a line of text, then counts digits down at _speed and reports whether a tap ended it.
 * StartCountDown stops a countdown that is still running, so that just one routine drives the
 * texts.
 */
#include "party/round/PartyQuestionCountdown.h"

#include "engine/input/Input.h"
#include "engine/input/Taps.h"
#include "services/audio/GameSounds.h"

namespace vexmo::party {

namespace {
constexpr int FirstDigit = 3;
}  // namespace

void PartyQuestionCountdown::StartCountDown(Action<bool> completed) {
  Object().SetActive(true);
  StopRoutines();
  StartRoutine(CountDown(std::move(completed)));
}

Routine PartyQuestionCountdown::CountDown(Action<bool> completed) {
  const float fade = 0.3f / _speed;
  _digitTween.Stop();
  _countdownText->SetAlpha(0);
  Tween::StopAllOf(*_getReadyText);
  Tween::Alpha(*_circle, 1, fade).From(0).Ease(Ease::InOutCubic);
  Tween::Alpha(*_getReadyText, 1, 2 * fade).From(0);
  Tween::Alpha(*_getReadyText, 0, fade).Delay(FirstDigit / _speed);
  co_await Seconds{fade};

  SetTextAndAnimate(FirstDigit);
  bool endedEarly = false;
  // A digit changes once the rest falls below the next one: 2 appears just under 2, and 1 just
  // under 1. At speed 1.2 the three last 3 / 1.2 = 2.5 seconds.
  int next = FirstDigit - 1;
  for (double left = FirstDigit; left > 0 && !endedEarly;) {
    co_await NextFrame();
    left -= Clock::DeltaTime() * _speed;
    endedEarly = Input::WentUp() && Taps::WouldCount(Input::Position());  // no second tap on what led here
    if (!endedEarly && left > 0 && left < next) SetTextAndAnimate(next--);
  }
  co_await Seconds{fade};
  completed(endedEarly);
  Object().SetActive(false);
}

void PartyQuestionCountdown::SetTextAndAnimate(int number) {
  services::GameSounds::PlayPartyQuestionCountdown();
  // The old tween has to stop before the reset, or it would go on changing alpha and scale.
  _digitTween.Stop();
  _countdownText->Content = std::to_string(number);
  _countdownText->SetAlpha(1);
  _countdownText->Transform().Scale = {1, 1, 1};
  // The fade takes 0.98 of a digit's time, so it ends before the next digit is due.
  _digitTween = Tween::Together({Tween::Alpha(*_countdownText, 0, 0.98f / _speed).Ease(Ease::InQuint),
                                 Tween::PunchScale(_countdownText->Object(), {0.05f, 0.05f}, 0.3f / _speed)});
}

const Register<PartyQuestionCountdown> registered;

}  // namespace vexmo::party
