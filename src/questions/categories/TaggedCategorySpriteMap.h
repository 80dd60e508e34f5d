#pragma once

#include "questions/categories/CategorySpriteMap.h"

namespace vexmo::questions {

// A category that an event names by a tag. Its badge is downloaded; until then it has the generic look.
class TaggedCategorySpriteMap : public CategorySpriteMap {
 public:
  TaggedCategorySpriteMap(const std::string& tag, const std::string& title, const std::string& addressBase,
                          const CategorySpriteMap& generic);

  SpriteRef fallback;

  std::string GetName() const override { return name; }
  SpriteRef GetSprite(const SpriteLoaded& loaded = {}) const override { return GetBadge(loaded); }
  // The badge when it is here, else the fallback. `loaded` gets the one that stays.
  SpriteRef GetBadge(const SpriteLoaded& loaded = {}) const override;

 private:
  std::string _url;
};

}  // namespace vexmo::questions
