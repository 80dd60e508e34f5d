/*
 * Turns screen pixels into canvas units through one ratio, which takes in MagicFit's scale so that
 * shrunken content is measured in its own units.
 */
#include "ui/fitting/DeviceUtils.h"

#include "engine/screen/Screen.h"
#include "ui/fitting/MagicFit.h"

namespace vexmo::ui {

Rect DeviceUtils::GetSafeArea(bool ignoreBottomCutout, bool hasBannerAd) {
  constexpr float keptShare = 0.4f, bannerHeight = 150;
  Rect area = Screen::SafeArea();
  if (ignoreBottomCutout) {
    // An inset of 100 pixels becomes 40, and the height grows by the other 60, so the upper edge
    // stays.
    const float bottom = std::trunc(area.y * keptShare);
    area.height += area.y - bottom;
    area.y = bottom;
  }
  if (hasBannerAd) {
    // Taken off before the ratio is applied, so the banner's height counts in pixels.
    area.y += bannerHeight;
    area.height -= bannerHeight;
  }
  const float ratio = GetCanvasScreenWidthRatio();
  return {area.x * ratio, area.y * ratio, area.width * ratio, area.height * ratio + GetLegacyMargin()};
}

float DeviceUtils::GetSafeAreaTop() {
  return (GetCanvasAdjustedHeight() - GetSafeArea(false, false).Max().y) / GetCanvasScreenWidthRatio();
}

float DeviceUtils::GetCanvasAdjustedHeight() { return GetCanvasScreenWidthRatio() * Screen::PixelSize().y; }
float DeviceUtils::GetCanvasScreenWidthRatio() {
  // A screen 1440 pixels wide at a scale of 0.75 gives 1080 / 1080, one unit a pixel.
  return GetCanvasAdjustedWidth() / (MagicFit::GetScale() * Screen::PixelSize().x);
}

}  // namespace vexmo::ui
