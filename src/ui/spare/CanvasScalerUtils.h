#pragma once

namespace vexmo::ui {

class CanvasScalerUtils {
 public:
  // Pixels a unit, on a canvas that keeps the reference's width (match 0), its height (1), or something between.
  static float GetScaleFactor(float screenWidth, float screenHeight, float refResolutionH, float refResolutionV,
                              float matchWidthOrHeight);
};

}  // namespace vexmo::ui
