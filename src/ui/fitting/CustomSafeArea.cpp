/*
 * Sets its offsets once, in Start, lowering the top edge by the bottom inset that GetSafeArea
 * keeps.
 */
#include "ui/fitting/CustomSafeArea.h"

#include "ui/fitting/DeviceUtils.h"

namespace vexmo::ui {

const RegisterComponent<CustomSafeArea> customSafeArea("CustomSafeArea");

void CustomSafeArea::Start() { Transform().SetOffsets({0, 0}, {0, -DeviceUtils::GetSafeArea(true, false).y}); }

}  // namespace vexmo::ui
