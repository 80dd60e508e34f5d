#include "social/avatar/catalogue/AvatarComponentTypeGroup.h"

namespace vexmo::social {

const RegisterAsset<AvatarComponentTypeGroup> avatarComponentTypeGroup("AvatarComponentTypeGroup");

}  // namespace vexmo::social
