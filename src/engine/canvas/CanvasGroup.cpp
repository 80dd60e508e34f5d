/*
 * Registers CanvasGroup as a component; CanvasWalk and Canvas apply its settings.
 */
#include "engine/canvas/CanvasGroup.h"

#include "engine/objects/Register.h"

namespace vexmo {

const Register<CanvasGroup> registered;

}  // namespace vexmo
