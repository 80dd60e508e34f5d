/*
 * Makes ViewInteractiveComponent known by name when the program's constants are initialised.
 */
#include "ui/lists/gestures/ViewInteractiveComponent.h"

namespace vexmo::ui {

const RegisterComponent<ViewInteractiveComponent> registered("ViewInteractiveComponent");

}  // namespace vexmo::ui
