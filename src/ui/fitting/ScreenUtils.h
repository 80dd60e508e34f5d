#pragma once

#include "engine/core/Geometry.h"

namespace vexmo::ui {

class CanvasScalerUtils {
 public:
  // Pixels a unit, on a canvas that keeps the reference's width (match 0), its height (1), or something between.
  static float GetScaleFactor(float screenWidth, float screenHeight, float refResolutionH, float refResolutionV,
                              float matchWidthOrHeight);
};

class RectTransformUtils {
 public:
  // `maxSize` where there is room for it and its margins, a share of the space at each side; else less, down to
  // `minSize`.
  static float ClampRectSideSizeWithMargin(float availableSpace, float maxSize, float minSize, float margin);
};

// The safe area as the device reports it, in pixels from the lower left corner.
class ScreenUtils {
 public:
  static Rect GetSafeArea();
  // Of what is cut off at the top, the given share stays out of it.
  static Rect GetSafeArea(bool changeBottomCutout, float bottomCutoutPercentage);
  static Rect GetRelativeSafeArea();  // as shares of the screen
  static bool HasSafeArea();          // something is cut off
};

}  // namespace vexmo::ui
