/*
 * Sets a rect's size to the one it had at Awake plus the inset at its edge of the screen. Refresh
 * adds to that stored size, not to the present one, so repeated calls don't pile up.
 */
#include "ui/spare/AdjustHeightIfSafeArea.h"

#include "engine/motion/Tween.h"
#include "ui/fitting/DeviceUtils.h"

namespace vexmo::ui {

void AdjustHeightIfSafeArea::CompleteTemplate() {
  if (!_rectTransform) _rectTransform = Object();
}

void AdjustHeightIfSafeArea::Awake() {
  CompleteTemplate();
  _size = _rectTransform->Transform.SizeDelta;
  Refresh(false, false);
}

void AdjustHeightIfSafeArea::Refresh(bool hasBannerAd, bool animate) {
  const Rect safe = DeviceUtils::GetSafeArea(true, hasBannerAd || _forceHasBannerAd);
  // With a canvas height of 800, safe y 34 and safe height 722, the bottom inset is 34 and the top
  // one 800 - 34 - 722 = 44.
  const float inset =
      _anchorType == AnchorType::Bottom ? safe.y : DeviceUtils::GetCanvasAdjustedHeight() - safe.y - safe.height;
  const Vector2 target = _size + Vector2{0, inset};
  GameObject& object = *_rectTransform;
  if (object.Transform.SizeDelta == target) return;
  Tween::StopAllOf(object);
  if (animate && object.IsActiveInHierarchy())
    Tween::Of(object, &RectTransform::SizeDelta, target, AnimationTime).Ease(AnimationEase).Unscaled();
  else
    object.Transform.SizeDelta = target;
}

const Register<AdjustHeightIfSafeArea> registered;

}  // namespace vexmo::ui
