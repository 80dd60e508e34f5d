#include "engine/input/PointerTrigger.h"

namespace vexmo {

const RegisterComponent<PointerTrigger> pointerTrigger("PointerTrigger");

}  // namespace vexmo
