/*
 * Works everything out from the screen's present safe area and size at each call and keeps
 * nothing.
 */
#include "ui/fitting/ScreenUtils.h"

#include "engine/screen/Screen.h"

namespace vexmo::ui {

Rect ScreenUtils::GetSafeArea() { return Screen::SafeArea(); }

Rect ScreenUtils::GetSafeArea(bool changeBottomCutout, float bottomCutoutPercentage) {
  Rect area = GetSafeArea();
  const float screen = Screen::PixelSize().y;
  // The lower edge stays. With 2000 pixels, a safe area from 100 to 1900 and a share of 0.4, the
  // height is 2000 - 100 - 40 = 1860, so the upper edge rises to 1960.
  if (changeBottomCutout) area.height = screen - area.y - (screen - area.Max().y) * bottomCutoutPercentage;
  return area;
}

Rect ScreenUtils::GetRelativeSafeArea() {
  const Rect area = GetSafeArea();
  const Vector2 screen = Screen::PixelSize();
  return {area.x / screen.x, area.y / screen.y, area.width / screen.x, area.height / screen.y};
}

bool ScreenUtils::HasSafeArea() {
  const Vector2 safe = GetSafeArea().Size(), screen = Screen::PixelSize();
  return safe.x < screen.x || safe.y < screen.y;
}

}  // namespace vexmo::ui
