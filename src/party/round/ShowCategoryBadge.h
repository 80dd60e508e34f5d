#pragma once

#include "engine/canvas/Image.h"
#include "questions/categories/CategorySpriteMap.h"

namespace vexmo::party {

// A badge that has to be downloaded follows when it is there, unless the image shows another category by then.
void ShowCategoryBadge(Image& image, const questions::CategorySpriteMap* map);

}  // namespace vexmo::party
