/*
 * Keeps catalogue items in a table by legacy type and number. Reads outside the table give an
 * empty item, and writes there are dropped.
 */
#include "social/avatar/legacy/LegacyAvatarMap.h"

#include "social/avatar/legacy/AvatarCode.h"

namespace vexmo::social {

void LegacyAvatarMap::OnLoad() {
  // Only a map without types is sized, with one empty place for each legacy sprite; mappings that
  // were loaded stay as they are.
  if (!_legacyGraphics || !_types.empty()) return;
  for (int type = 0; type < LegacyTypeCount; ++type) _types.emplace_back(_legacyGraphics->GetCountForIndex(type));
}

bool LegacyAvatarMap::HasPlace(int type, int number) const {
  return type >= 0 && type < std::ssize(_types) && number >= 0 && number < std::ssize(_types[type]);
}

LegacyAvatarMappedItem LegacyAvatarMap::GetItem(int type, int number) const {
  return HasPlace(type, number) ? _types[type][number] : LegacyAvatarMappedItem();
}

void LegacyAvatarMap::SetItem(int type, int number, LegacyAvatarMappedItem item) {
  if (HasPlace(type, number)) _types[type][number] = std::move(item);
}

const Register<LegacyAvatarMap> registered;

}  // namespace vexmo::social
