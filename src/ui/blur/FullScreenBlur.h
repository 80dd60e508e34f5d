#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"

namespace vexmo::ui {

// Grows softer from frame to frame before it shows. Needs no camera of its own.
class FullScreenBlur : public Component {
 public:
  void CaptureAndBlurBackground();
  void BlurTexture();
  void AnimateOut();

  void Start() override;

  static constexpr auto Fields() {
    return FieldTable(Field("group", &FullScreenBlur::_canvasGroup), Field("picture", &FullScreenBlur::_picture));
  }

 private:
  Routine AnimateBlur();
  void SetTouchable(bool isTouchable);

  Ref<CanvasGroup> _canvasGroup;
  Ref<RawImage> _picture;
  Bitmap _grab;
};

}  // namespace vexmo::ui
