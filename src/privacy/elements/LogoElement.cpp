#include "privacy/elements/LogoElement.h"

namespace vexmo::privacy {

const Register<LogoElement> registered;

}  // namespace vexmo::privacy
