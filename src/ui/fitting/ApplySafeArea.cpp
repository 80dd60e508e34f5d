/*
 * Two components fit a rectangle to the safe area. The first works in canvas units: Awake notes
 * the designed offsets, and Refresh turns the safe area into new ones, set at once or reached by a
 * tween. The one in core works alone, setting anchors as shares of the screen whenever it is
 * enabled.
 */
#include "ui/fitting/ApplySafeArea.h"

#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "engine/screen/Screen.h"
#include "ui/fitting/DeviceUtils.h"
#include "ui/fitting/ScreenUtils.h"

namespace vexmo::ui {

namespace {

// Bars at the sides take their share of what is cut off there.
Rect WithoutSideBars(Rect area) {
  // At a scale of 0.75 the screen is 1440 units wide and each bar 180. A cutout of 200 at the left
  // then reaches only 20 into the content, and one of 100 not at all.
  const float width = DeviceUtils::GetCanvasAdjustedWidth();
  const float bar = (DeviceUtils::GetCanvasScreenWidthRatio() * Screen::PixelSize().x - width) / 2;
  const float left = std::max(0.f, area.x - bar), right = std::min(width, area.x + area.width - bar);
  return {left, area.y, right - left, area.height};
}

}  // namespace

void ApplySafeArea::Awake() {
  if (!_rectTransform) {
    Log::Warning("{}: the safe-area rectangle is missing, its own is assumed", Origin());
    _rectTransform = Object();
  }
  // Refresh reckons from these and not from the present offsets, so that repeated calls don't add
  // up.
  _min = _rectTransform->Transform.OffsetMin();
  _max = _rectTransform->Transform.OffsetMax();
  Refresh(false, false);
}

void ApplySafeArea::Refresh(bool hasBannerAd, bool animate) {
  const float width = DeviceUtils::GetCanvasAdjustedWidth();
  const float height = std::trunc(DeviceUtils::GetCanvasAdjustedHeight());
  Rect safe = WithoutSideBars(DeviceUtils::GetSafeArea(true, hasBannerAd || _forceHasBannerAd));
  // An axis that isn't corrected takes the whole canvas, so nothing is cut off along it.
  if (!_correctX) safe.x = 0, safe.width = width;
  if (!_correctY) safe.y = 0, safe.height = height;
  // The sides count what is drawn in as a distance, top and bottom as an offset.
  const Vector2 min{safe.x - _min.x, safe.y + _min.y};
  // At the top the designed gap adds to the inset: with a height of 2000, a safe edge at 1900 and
  // a designed offset of -10, y becomes -110.
  const Vector2 max{width - safe.Max().x - _max.x, -(height - safe.Max().y - _max.y)};

  GameObject& object = *_rectTransform;
  RectTransform& rect = object.Transform;
  const Vector2 oldMin = rect.OffsetMin(), oldMax = rect.OffsetMax();
  if (oldMin == min && oldMax == max) return;
  // A tween still running would go on overwriting the offsets. The new one starts from where that
  // one had got to.
  Tween::StopAllOf(object);
  const auto move = [=, &rect](float share) { rect.SetOffsets(Mix(oldMin, min, share), Mix(oldMax, max, share)); };
  const auto arrive = [=, &rect] { rect.SetOffsets(min, max); };
  // An inactive object gets its offsets at once. After a tween, arrive sets the exact target once
  // more.
  if (animate && object.IsActiveInHierarchy())
    Tween::Value(&object, 0, 1, AnimationTime, move).Ease(AnimationEase).Unscaled().OnComplete({&object, arrive});
  else
    arrive();
}

void core::ApplySafeArea::OnEnable() {
  if (!ScreenUtils::HasSafeArea()) return;
  const Rect safe = ScreenUtils::GetSafeArea();
  const Vector2 screen = Screen::PixelSize();
  RectTransform& rect = Transform();
  // On a screen 2000 pixels high that is safe from 100 to 1900, the anchors are 0.05 and 0.95. An
  // uncorrected axis spans 0 to 1.
  rect.AnchorMin = {_correctX ? safe.x / screen.x : 0, _correctY ? safe.y / screen.y : 0};
  rect.AnchorMax = {_correctX ? safe.Max().x / screen.x : 1, _correctY ? safe.Max().y / screen.y : 1};
}

const Register<ApplySafeArea, core::ApplySafeArea> registered({"ApplySafeArea", "ApplySafeAreaByAnchors"});

}  // namespace vexmo::ui
