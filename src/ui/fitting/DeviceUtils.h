#pragma once

#include "engine/core/Geometry.h"

namespace vexmo::ui {

// The screen in units of the game's content, which is 1080 wide and may leave bars at its sides.
class DeviceUtils {
 public:
  // Where nothing is cut off, in units of the canvas, 50 higher than the device says. More than half of an inset at the
  // bottom can be passed over.
  static Rect GetSafeArea(bool ignoreBottomCutout, bool hasBannerAd);
  static float GetSafeAreaTop();  // what is cut off at the top, in pixels

  static float GetCanvasAdjustedWidth() { return 1080; }
  static float GetCanvasAdjustedHeight();
  static float GetCanvasScreenWidthRatio();  // units a pixel
  static float GetLegacyMargin() { return 50; }
};

}  // namespace vexmo::ui
