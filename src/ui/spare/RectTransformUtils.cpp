/*
 * Takes the missing space off maxSize one for one, but stops at minSize.
 */
#include "ui/spare/RectTransformUtils.h"

namespace vexmo::ui {

float RectTransformUtils::ClampRectSideSizeWithMargin(float availableSpace, float maxSize, float minSize,
                                                      float margin) {
  // With 1000 available, sizes 864 and 750 and margin 0.1, 1064 is needed; 64 are missing, which
  // gives 800.
  const float needed = availableSpace * margin * 2 + maxSize;
  if (availableSpace >= needed) return maxSize;
  const float range = maxSize - minSize;
  if (range == 0) return minSize;
  const float share = (range - (needed - availableSpace)) / range;
  return share > 0 ? minSize + range * share : minSize;
}

}  // namespace vexmo::ui
