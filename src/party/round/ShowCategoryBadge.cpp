/*
 * Puts a category's badge on an image and notes the wanted map on the image's object, so that a
 * late download can tell whether it still applies.
 */
#include "party/round/ShowCategoryBadge.h"

#include "questions/categories/CategorySpriteMapper.h"

namespace vexmo::party {

namespace {
struct ShownCategory : Component {
  const questions::CategorySpriteMap* map = nullptr;
};
}  // namespace

void ShowCategoryBadge(Image& image, const questions::CategorySpriteMap* map) {
  if (!map) map = &questions::CategorySpriteMapper::Instance().GetGenericMap();
  auto* shown = image.GetComponent<ShownCategory>();
  if (!shown) shown = &image.Object().AddComponent<ShownCategory>();
  // Set before GetBadge, because showLoaded compares against it.
  shown->map = map;
  const auto showLoaded = [&image, shown, map](const SpriteRef& badge) {
    if (shown->map == map) image.SetSprite(badge);
  };
  image.SetSprite(map->GetBadge({&image, showLoaded}));
}

}  // namespace vexmo::party
