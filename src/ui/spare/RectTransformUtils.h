#pragma once

namespace vexmo::ui {

class RectTransformUtils {
 public:
  // `maxSize` where there is room for it and its margins, a share of the space at each side; else less, down to
  // `minSize`.
  static float ClampRectSideSizeWithMargin(float availableSpace, float maxSize, float minSize, float margin);
};

}  // namespace vexmo::ui
