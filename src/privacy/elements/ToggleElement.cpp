#include "privacy/elements/ToggleElement.h"

namespace vexmo::privacy {

const RegisterComponent<ToggleElement> registered("ToggleElement");

}  // namespace vexmo::privacy
