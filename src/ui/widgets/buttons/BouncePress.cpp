#include "ui/widgets/buttons/BouncePress.h"

namespace vexmo::ui {

const RegisterComponent<BouncePress> registered("BouncePress");

}  // namespace vexmo::ui
