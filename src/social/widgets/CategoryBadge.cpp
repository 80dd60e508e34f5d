/*
 * Looks up a category by its id written as text; if it has no map, `loaded` is never called.
 */
#include "social/widgets/CategoryBadge.h"

#include "questions/categories/CategorySpriteMapper.h"

namespace vexmo::social {

void LoadCategoryBadge(int64_t categoryId, const Action<const SpriteRef&>& loaded) {
  const auto* map = questions::CategorySpriteMapper::Instance().GetMap(std::to_string(categoryId), false);
  if (!map) return Log::Error("Map null");
  map->GetBadge(loaded);
}

}  // namespace vexmo::social
