/*
 * Registers HudSetup as a component; its code stands in the header.
 */
#include "solo/map/bar/HudSetup.h"

namespace vexmo::solo {

const Register<HudSetup> registered;

}  // namespace vexmo::solo
