/*
 * Packs the loose floats into two pairs, screen size and reference resolution, and leaves the
 * reckoning to Screen::ScaleFactor.
 */
#include "ui/spare/CanvasScalerUtils.h"

#include "engine/screen/Screen.h"

namespace vexmo::ui {

float CanvasScalerUtils::GetScaleFactor(float screenWidth, float screenHeight, float refResolutionH,
                                        float refResolutionV, float matchWidthOrHeight) {
  return Screen::ScaleFactor({screenWidth, screenHeight}, {refResolutionH, refResolutionV}, matchWidthOrHeight);
}

}  // namespace vexmo::ui
