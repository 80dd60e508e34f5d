/*
 * Makes KeepAsLastSibling known by name when the program's constants are initialised.
 */
#include "ui/lists/gestures/KeepAsLastSibling.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

const RegisterComponent<KeepAsLastSibling> registered("KeepAsLastSibling");

}  // namespace vexmo::ui
