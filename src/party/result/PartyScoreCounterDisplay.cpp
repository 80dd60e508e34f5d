/*
 * Counts a shown number up, either smoothly or in a given number of steps. _currentValue holds the
 * sum, while SetText changes only the text, so the text can lag behind the sum it is counting to.
 */
#include "party/result/PartyScoreCounterDisplay.h"

#include "services/audio/AudioManager.h"

namespace vexmo::party {

using services::AudioManager;

namespace {

// Steps may be shorter than a frame, so they go by the clock and not by one wait each.
Routine InSteps(int steps, float duration, Action<int> step) {
  const double start = Clock::GameTime();
  for (int done = 0; done < steps;) {
    // With 3 steps in 0.6 s, the numbers 1, 2 and 3 come at 0, 0.2 and 0.4 s. A wake-up at 0.45 s
    // gives 1 + 2 = 3 and skips 2, so a step must set its value from the number and not add to the
    // last one.
    step(done = std::min(steps, 1 + ToInt((Clock::GameTime() - start) / duration * steps)));
    co_await Seconds{start + double(duration) * done / steps - Clock::GameTime()};
  }
}
}  // namespace

void PartyScoreCounterDisplay::SetScore(int score) { SetText(_currentValue = score); }

void PartyScoreCounterDisplay::SetText(int value) {
  using enum ScoreDisplayType;
  const char* prefix = _displayType == Plus ? "+ " : _displayType == Multiplier ? "x " : "";
  _scoreText->Content = prefix + std::to_string(value);
}

Routine PartyScoreCounterDisplay::AddScore(int score, float duration, float delay, bool playsAudio) {
  const int from = _currentValue;
  // Raised before the animation, so that a count started meanwhile begins at the full sum.
  _currentValue += score;
  const auto show = [this, playsAudio, last = from](float value) mutable {
    // The tween passes fractions; a tick sounds only when the whole number changes.
    if (std::exchange(last, int(value)) != int(value) && playsAudio) AudioManager::PlayPartyScoreTick();
    SetText(last);
  };
  if (_currentValue != 0) co_await Tween::Value(this, float(from), float(_currentValue), duration, show).Delay(delay);
  SetText(_currentValue);
}

Routine PartyScoreCounterDisplay::AddMultipliedScore(int score, int multipliers, float duration, float delay) {
  const int from = _currentValue;
  co_await Seconds{delay};
  const auto add = [this, from, score, multipliers](int steps) {
    AudioManager::PlayPartyScoreTick();
    SetScore(from + score / multipliers * steps);
  };
  co_await InSteps(multipliers, duration, add);
  // Whole-number division drops the remainder: 100 in 3 steps adds 33, 66 and 99, and this line
  // makes it 100. With no steps it is the only change.
  SetScore(from + score);
}

Routine PartyScoreCounterDisplay::CountUpMultipliers(int multipliers, float duration) {
  const auto count = [this](int multiplier) {
    if (auto* audio = AudioManager::Instance()) audio->PlayAudio(services::AudioEnum::ArenaTicketScoreBoostMultiply);
    SetScore(multiplier);
  };
  co_await InSteps(multipliers, duration, count);
}

const Register<PartyScoreCounterDisplay> registered;

}  // namespace vexmo::party
