#include "social/avatar/legacy/LegacyAvatarMap.h"

namespace vexmo::social {

const RegisterAsset<LegacyAvatarMap> legacyAvatarMap("LegacyAvatarMap");

LegacyAvatarMappedItem LegacyAvatarMap::GetItem(int type, int number) const {
  const bool isMapped = type >= 0 && type < std::ssize(_types) && number >= 0 && number < std::ssize(_types[type]);
  return isMapped ? _types[type][number] : LegacyAvatarMappedItem();
}

}  // namespace vexmo::social
