/*
 * Turns the safe area's pixels into canvas units and lets ClampRectSideSizeWithMargin settle each
 * side from the designed size, the minimum and the margin. This happens in Start and again when
 * the rectangle changes.
 */
#include "ui/fitting/PreserveSize.h"

#include "ui/fitting/CanvasScalerUtils.h"
#include "ui/fitting/RectTransformUtils.h"
#include "ui/fitting/ScreenUtils.h"

namespace vexmo::ui {

const RegisterComponent<PreserveSize> preserveSize("PreserveSize");

void PreserveSize::CompleteTemplate() {
  // Only what is unset is looked up, so Refresh can repeat this and a scaler once found stays.
  if (!_rectTransform) _rectTransform = Object();
  if (!_canvasScaler) _canvasScaler = Object().GetComponentInParents<CanvasScaler>();
}

void PreserveSize::Refresh() {
  CompleteTemplate();  // what it was put under may hold the scaler
  const Rect safe = ScreenUtils::GetSafeArea();
  // Supplies the reference size and match when no scaler is found above.
  const CanvasScaler standard;
  const CanvasScaler& scaler = _canvasScaler ? *_canvasScaler : standard;
  const float scale = CanvasScalerUtils::GetScaleFactor(safe.width, safe.height, scaler.ReferenceSize.x,
                                                        scaler.ReferenceSize.y, scaler.MatchWidthOrHeight);
  const auto clamp = RectTransformUtils::ClampRectSideSizeWithMargin;
  // Dividing by the scale gives units: 1200 pixels at a scale of 1.5 are 800.
  _rectTransform->Transform.SetSize({clamp(safe.width / scale, _width, _minWidth, _margin),
                                     clamp(safe.height / scale, _height, _minHeight, _margin)});
}

}  // namespace vexmo::ui
