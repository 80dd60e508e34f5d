/*
 * Registers AvatarColor, whose members are all defined in its header.
 */
#include "social/avatar/catalogue/AvatarColor.h"

namespace vexmo::social {

const Register<AvatarColor> registered;

}  // namespace vexmo::social
