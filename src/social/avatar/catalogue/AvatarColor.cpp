#include "social/avatar/catalogue/AvatarColor.h"

namespace vexmo::social {

const RegisterAsset<AvatarColor> avatarColor("AvatarColor");

}  // namespace vexmo::social
