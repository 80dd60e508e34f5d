/*
 * Registers AvatarComponentTypeGroup, whose accessors and fields are in its header.
 */
#include "social/avatar/catalogue/AvatarComponentTypeGroup.h"

namespace vexmo::social {

const Register<AvatarComponentTypeGroup> registered;

}  // namespace vexmo::social
