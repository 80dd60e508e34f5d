/*
 * Builds the look of a tagged category from the generic one and gets its badge by URL, with the
 * generic badge standing in.
 */
#include "questions/categories/TaggedCategorySpriteMap.h"

#include "services/images/CloudImageCache.h"

namespace vexmo::questions {

TaggedCategorySpriteMap::TaggedCategorySpriteMap(const std::string& tag, const std::string& title,
                                                 const std::string& addressBase, const CategorySpriteMap& generic)
    : CategorySpriteMap(generic), fallback(generic.GetBadge()), _url(addressBase + tag + ".png") {
  ID = tag;
  name = title.empty() ? tag : title;
}

SpriteRef TaggedCategorySpriteMap::GetBadge(const SpriteLoaded& loaded) const {
  // Captures copies rather than this object, so a late answer doesn't depend on its lifetime.
  const auto answer = [loaded, fallback = fallback](const SpriteRef& badge) { loaded(badge ? badge : fallback); };
  const SpriteRef badge = services::CloudImageCache::Instance().Get(_url, answer, true);
  return badge ? badge : fallback;
}

}  // namespace vexmo::questions
