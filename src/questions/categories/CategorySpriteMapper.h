#pragma once

#include <list>

#include "questions/categories/TaggedCategorySpriteMap.h"

namespace vexmo::questions {

// The catalogue of categories. Its entries stay where they are for as long as the game runs.
class CategorySpriteMapper : public DataAsset {
 public:
  using Maps = std::vector<const CategorySpriteMap*>;

  static CategorySpriteMapper& Instance() { return Assets::Named<CategorySpriteMapper>("CategorySpriteMapper"); }

  // A regular entry, else a tagged one, else the generic one or none.
  const CategorySpriteMap* GetMap(std::string_view id, bool useFallback = true) const;
  const CategorySpriteMap& GetGenericMap() const { return _generic; }
  const TaggedCategorySpriteMap* GetTaggedCategoryMap(std::string_view tag) const;
  const TaggedCategorySpriteMap& GetOrCreateTaggedMap(const std::string& tag, const std::string& title,
                                                      const std::string& addressBase);

  bool IsSpecialCategory(std::string_view id) const;  // no regular one
  bool IsCategorySupportedforLanguage(std::string_view id) const;
  Maps GetAllCategoryMaps() const;
  Maps GetAllCategoryMapsForLanguage() const;

  static constexpr auto Fields() {
    using M = CategorySpriteMapper;
    return FieldTable(Field("generic", &M::_generic), Field("categories", &M::_categories));
  }

 private:
  CategorySpriteMap _generic;
  std::vector<CategorySpriteMap> _categories;
  std::list<TaggedCategorySpriteMap> _taggedCategories;
};

}  // namespace vexmo::questions
