/*
 * Sizes and scales an object so that it covers the canvas in units of its own.
 */
#include "engine/canvas/CanvasScaler.h"

#include "engine/objects/Register.h"
#include "engine/screen/Screen.h"

namespace vexmo {

float CanvasScaler::ScaleFactor() const {
  return Screen::ScaleFactor(Screen::PixelSize(), ReferenceSize, MatchWidthOrHeight);
}

void CanvasScaler::Fit() {
  const float scale = ScaleFactor() / Screen::Scale();
  RectTransform& own = Transform();
  own.AnchorMin = own.AnchorMax = own.Pivot = {0.5f, 0.5f};
  own.AnchoredPosition = {};
  // At a scale of 0.5 the rectangle is twice the canvas, and Scale brings it back to cover it
  // exactly.
  own.SizeDelta = CanvasSize() * (1 / scale);
  own.Scale = {scale, scale, 1};
}

const Register<CanvasScaler> registered;

}  // namespace vexmo
