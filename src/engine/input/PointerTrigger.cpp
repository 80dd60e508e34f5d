/*
 * Registers PointerTrigger as a component class through one static object.
 */
#include "engine/input/PointerTrigger.h"

#include "engine/objects/Register.h"

namespace vexmo {

const Register<PointerTrigger> registered;

}  // namespace vexmo
