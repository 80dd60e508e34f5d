/*
 * Runs one advertisement from Play to Close: Update advances a video and closes it at its end,
 * while a still picture stays until it is clicked or closed.
 */
#include "platform/HouseAdView.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "platform/ScreenReader.h"

namespace vexmo::platform {

void HouseAdView::Play(size_t turn, double seconds) {
  _seconds = seconds;
  GameObject& slide = *_slides.at(turn % _slides.size());
  slide.SetActive(true);
  ScreenReader::Get().Speak(_tag->PlainContent());  // a video is gone before the reader could get there
  for (const Text* each : slide.GetComponentsInChildren<Text>()) ScreenReader::Get().Speak(each->PlainContent());
  _video->SetActive(seconds > 0);
  _action->SetActive(seconds <= 0);
  if (seconds > 0) ShowTime();
}

void HouseAdView::Update() {
  if (Input::WentDown(Key::Escape)) return Close();
  if (_seconds <= 0) return;
  _played = std::min(_played + Clock::UnscaledDeltaTime(), _seconds);
  ShowTime();
  if (_played >= _seconds) Close();
}

void HouseAdView::ShowTime() {
  // Rounded up: with 0.3 of 5 seconds played it shows 5, and 0 comes only at the very end.
  _countdown->Content = std::to_string(int(std::ceil(_seconds - _played)));
  _progress->SetFillAmount(float(_played / _seconds));
}

void HouseAdView::Click() {
  OnClicked();
  Close();
}

void HouseAdView::Close() {
  Object().Destroy();
  // The callback is taken out before it runs, so it is called once at most. A still picture
  // reports false.
  std::exchange(OnClosed, {})(_seconds > 0 && _played >= _seconds);
}

const Register<HouseAdView> registered;

}  // namespace vexmo::platform
