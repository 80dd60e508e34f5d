/*
 * Takes a small picture of the screen, blurs it in passes, one a frame, and then shows it through
 * a canvas group. The passes work on _grab in place, and AnimateOut fades the result away.
 */
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "engine/screen/Bitmaps.h"
#include "engine/screen/Screen.h"

namespace vexmo::ui {

namespace {
constexpr int steps = 8;
constexpr float firstSpread = 1, growth = 1.33f;
constexpr double fadeOutSeconds = 0.5;
}  // namespace

// Grows softer from frame to frame before it shows. Needs no camera of its own.
class FullScreenBlur : public Component {
 public:
  void CaptureAndBlurBackground() {
    // Asks for a quarter of the screen's width, 270 for 1080, which leaves each pass fewer pixels
    // to blur.
    _grab = Screen::CaptureSmall(int(Screen::PixelSize().x) / 4);
    BlurTexture();
  }

  void BlurTexture() { StartRoutine(AnimateBlur()); }

  void AnimateOut() {
    Tween::Alpha(*_canvasGroup, 0, fadeOutSeconds).From(1).Ease(Ease::InOutQuad).OnComplete({this, [this] {
                                                                                               // Only once the fade is over, so touches don't reach
                                                                                               // what lies behind during that half second.
                                                                                               SetTouchable(false);
                                                                                             }});
  }

  void Start() override { Transform().SetSize(Screen::PixelSize()); }

  static constexpr auto Fields() {
    return FieldTable(Field("group", &FullScreenBlur::_canvasGroup), Field("picture", &FullScreenBlur::_picture));
  }

 private:
  Routine AnimateBlur() {
    float spread = firstSpread;
    // Each pass blurs the result of the one before, with spreads of 1, 1.33, 1.77 and so on to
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

  void SetTouchable(bool isTouchable) { _canvasGroup->IsInteractable = _canvasGroup->TakesTouches = isTouchable; }

  Ref<CanvasGroup> _canvasGroup;
  Ref<RawImage> _picture;
  Bitmap _grab;
};

const Register<FullScreenBlur> registered;

}  // namespace vexmo::ui
