/*
 * Registers three list components by name, each through its own constant, which is set up at
 * program start.
 */
#include "ui/lists/gestures/ListHelpers.h"

namespace vexmo::ui {

const RegisterComponent<ScrollerHelper> scrollerHelper("ScrollerHelper");
const RegisterComponent<KeepAsLastSibling> keepAsLastSibling("KeepAsLastSibling");
const RegisterComponent<ViewInteractiveComponent> viewInteractiveComponent("ViewInteractiveComponent");

}  // namespace vexmo::ui
