/*
 * Takes a small picture of the screen, blurs it further with each frame and shows it only when it
 * is done, until it is faded out. The steps share _grab, so the capture has to come before the
 * blur.
 */
#include "ui/blur/FullScreenBlur.h"

#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "engine/screen/Bitmaps.h"
#include "engine/screen/Screen.h"

namespace vexmo::ui {

const RegisterComponent<FullScreenBlur> fullScreenBlur("FullScreenBlur");

namespace {
constexpr int steps = 8;
constexpr float firstSpread = 1, growth = 1.33f;
constexpr double fadeOutSeconds = 0.5;
}  // namespace

void FullScreenBlur::Start() { Transform().SetSize(Screen::PixelSize()); }

void FullScreenBlur::CaptureAndBlurBackground() {
  // A screen 1080 pixels wide asks for a picture of 270.
  _grab = Screen::CaptureSmall(int(Screen::PixelSize().x) / 4);
  BlurTexture();
}

void FullScreenBlur::BlurTexture() { StartRoutine(AnimateBlur()); }

Routine FullScreenBlur::AnimateBlur() {
  float spread = firstSpread;
  // Each pass blurs the result of the last one, with a spread of 1, 1.33, 1.77 and so on up to
  // about 7.36 in the eighth.
  for (int step = 0; step < steps; ++step, spread *= growth) {
    Blur(_grab, spread);
    _picture->SetTexture(std::make_shared<Texture>(_grab));
    Log::Information("AnimateBlur {}", step);
    co_await NextFrame();
  }
  _canvasGroup->Alpha = 1;
  SetTouchable(true);
}

void FullScreenBlur::AnimateOut() {
  Tween::Alpha(*_canvasGroup, 0, fadeOutSeconds).From(1).Ease(Ease::InOutQuad).OnComplete({this, [this] {
                                                                                             // Touches are held back until the fade has ended.
                                                                                             SetTouchable(false);
                                                                                           }});
}

void FullScreenBlur::SetTouchable(bool isTouchable) {
  _canvasGroup->IsInteractable = _canvasGroup->TakesTouches = isTouchable;
}

}  // namespace vexmo::ui
