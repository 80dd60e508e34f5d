/*
 * Finds the look of a category by its id, among the regular entries of the asset and the tagged
 * ones added at run time. Lookups hand out pointers into both containers, so an entry must not
 * move once it is in. The language checks call GetMap without its fallback, so an unknown id
 * counts as unsupported.
 */
#include "questions/categories/CategorySpriteMapper.h"

#include <algorithm>

namespace vexmo::questions {

namespace {

// A linear search; the first entry wins when an id occurs twice.
template <class Entries>
const typename Entries::value_type* Find(const Entries& entries, std::string_view id) {
  const auto found = std::ranges::find(entries, id, &CategorySpriteMap::ID);
  return found == entries.end() ? nullptr : &*found;
}

}  // namespace

const CategorySpriteMap* CategorySpriteMapper::GetMap(std::string_view id, bool useFallback) const {
  if (const CategorySpriteMap* regular = Find(_categories, id)) return regular;
  if (const CategorySpriteMap* tagged = GetTaggedCategoryMap(id)) return tagged;
  return useFallback ? &_generic : nullptr;
}

const TaggedCategorySpriteMap* CategorySpriteMapper::GetTaggedCategoryMap(std::string_view tag) const {
  return Find(_taggedCategories, tag);
}

const TaggedCategorySpriteMap& CategorySpriteMapper::GetOrCreateTaggedMap(const std::string& tag,
                                                                          const std::string& title,
                                                                          const std::string& addressBase) {
  // The first title and address given for a tag stay; later ones are ignored.
  if (const TaggedCategorySpriteMap* known = GetTaggedCategoryMap(tag)) return *known;
  // A list doesn't move its entries as it grows, so references handed out earlier stay valid.
  return _taggedCategories.emplace_back(tag, title, addressBase, _generic);
}

// True for tagged ids and for unknown ones alike.
bool CategorySpriteMapper::IsSpecialCategory(std::string_view id) const { return !Find(_categories, id); }

bool CategorySpriteMapper::IsCategorySupportedforLanguage(std::string_view id) const {
  const CategorySpriteMap* map = GetMap(id, false);
  return map && map->LanguageSupported(services::VXLanguageHelper::GetCurrentLanguage());
}

CategorySpriteMapper::Maps CategorySpriteMapper::GetAllCategoryMaps() const {
  Maps maps;
  for (const CategorySpriteMap& map : _categories) maps.push_back(&map);
  return maps;
}

CategorySpriteMapper::Maps CategorySpriteMapper::GetAllCategoryMapsForLanguage() const {
  Maps maps = GetAllCategoryMaps();
  std::erase_if(maps, [this](const CategorySpriteMap* map) { return !IsCategorySupportedforLanguage(map->ID); });
  return maps;
}

const Register<CategorySpriteMapper> registered;

}  // namespace vexmo::questions
