/*
 * Compares the screen's width and height whenever the rectangle changes and raises a process-wide
 * event if the orientation differs from the last one reported.
 */
#include "privacy/texts/OrientationManager.h"

#include "engine/core/ProcessWide.h"
#include "engine/screen/Screen.h"

namespace vexmo::privacy {

namespace {
struct Changes {
  Event<ScreenOrientation> event;
};
}  // namespace

Event<ScreenOrientation>& OrientationManager::OnOrientationChanged() { return ProcessWide<Changes>().event; }

ScreenOrientation OrientationManager::Current() {
  const Vector2 size = Screen::PixelSize();
  // A square screen counts as landscape.
  return size.x < size.y ? ScreenOrientation::Portrait : ScreenOrientation::Landscape;
}

void OrientationManager::OnRectChange() {
  // While disabled, _last stays as it was.
  if (!IsEnabled() || _last == Current()) return;
  _last = Current();
  OnOrientationChanged()(*_last);
}

const Register<OrientationManager> registered;

}  // namespace vexmo::privacy
