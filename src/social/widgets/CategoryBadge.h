#pragma once

#include "engine/canvas/Sprite.h"
#include "engine/core/Function.h"

namespace vexmo::social {

// Hands over a category's badge once it is there. An unknown category is an error in the log.
void LoadCategoryBadge(int64_t categoryId, const Action<const SpriteRef&>& loaded);

}  // namespace vexmo::social
