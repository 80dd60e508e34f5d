/*
 * Makes ScrollerHelper known by name when the program's constants are initialised.
 */
#include "ui/lists/gestures/ScrollerHelper.h"

namespace vexmo::ui {

const RegisterComponent<ScrollerHelper> registered("ScrollerHelper");

}  // namespace vexmo::ui
