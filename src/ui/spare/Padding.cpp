/*
 * Converts to Insets, whose order is left, top, right, bottom.
 */
#include "ui/spare/Padding.h"

namespace vexmo::ui {

Insets Padding::ToRectOffset() const { return {float(Left), float(Top), float(Right), float(Bottom)}; }

}  // namespace vexmo::ui
