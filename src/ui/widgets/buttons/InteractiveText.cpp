/*
 * Only registers the InteractiveText component, under that same name.
 */
#include "ui/widgets/buttons/InteractiveText.h"

namespace vexmo::ui {

const RegisterComponent<InteractiveText> registered("InteractiveText");

}  // namespace vexmo::ui
