/*
 * On Start, sets the bottom offset to 0 and the top one to minus the safe area's top, so 44 gives
 * -44; left and right stay.
 */
#include "ui/popups/PopupLayerViewSafeArea.h"

#include "ui/fitting/DeviceUtils.h"

namespace vexmo::ui {

void PopupLayerViewSafeArea::Start() {
  RectTransform& rect = Transform();
  rect.SetOffsets({rect.OffsetMin().x, 0}, {rect.OffsetMax().x, -DeviceUtils::GetSafeAreaTop()});
}

const Register<PopupLayerViewSafeArea> registered;

}  // namespace vexmo::ui
