/*
 * Looks sprites up with both bounds checked: a type outside the list counts zero sprites, so no
 * number in it gives one.
 */
#include "social/avatar/legacy/AvatarGraphics.h"

namespace vexmo::social {

int AvatarGraphics::GetCountForIndex(int type) const {
  return type >= 0 && type < std::ssize(_sprites) ? static_cast<int>(_sprites[type].size()) : 0;
}

SpriteRef AvatarGraphics::GetSprite(int type, int number) const {
  return number >= 0 && number < GetCountForIndex(type) ? _sprites[type][number] : nullptr;
}

const Register<AvatarGraphics> registered;

}  // namespace vexmo::social
