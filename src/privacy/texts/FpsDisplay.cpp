#include "privacy/texts/FpsDisplay.h"

#include "engine/core/Clock.h"

namespace vexmo::privacy {

const RegisterComponent<FpsDisplay> fpsDisplay("FpsDisplay");

void FpsDisplay::Start() {
  _timeLeft = _updateInterval;
  _timeScale = Clock::TimeScale();
}

void FpsDisplay::Update() {
  const double frameTime = Clock::DeltaTime();
  if (frameTime <= 0) return;  // the game stands still
  _timeLeft -= frameTime;
  _accumulated += _timeScale / frameTime;
  ++_frames;
  if (_timeLeft > 0) return;
  _textField->Content = fmt::format("{:.1f}", _accumulated / _frames);
  _accumulated = _frames = 0;
  _timeLeft = _updateInterval;
}

}  // namespace vexmo::privacy
