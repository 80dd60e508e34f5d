#include "privacy/elements/LogoElement.h"

namespace vexmo::privacy {

const RegisterComponent<LogoElement> registered("LogoElement");

}  // namespace vexmo::privacy
