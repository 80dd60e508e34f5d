#include "ui/popups/PopupLayerViewSafeArea.h"

#include "ui/fitting/DeviceUtils.h"

namespace vexmo::ui {

const RegisterComponent<PopupLayerViewSafeArea> popupLayerViewSafeArea("PopupLayerViewSafeArea");

void PopupLayerViewSafeArea::Start() {
  RectTransform& rect = Transform();
  rect.SetOffsets({rect.OffsetMin().x, 0}, {rect.OffsetMax().x, -DeviceUtils::GetSafeAreaTop()});
}

}  // namespace vexmo::ui
