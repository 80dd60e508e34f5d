#include "solo/map/bar/HudSetup.h"

namespace vexmo::solo {

const RegisterComponent<HudSetup> hudSetup("HudSetup");

}  // namespace vexmo::solo
