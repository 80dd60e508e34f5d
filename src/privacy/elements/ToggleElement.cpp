#include "privacy/elements/ToggleElement.h"

namespace vexmo::privacy {

const Register<ToggleElement> registered;

}  // namespace vexmo::privacy
