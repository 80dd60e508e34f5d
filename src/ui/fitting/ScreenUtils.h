#pragma once

#include "engine/core/Geometry.h"

namespace vexmo::ui {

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
