/*
 * Finds the look of a category in the catalogue, by Id for a regular one and by Id and tagged name
 * for a special one.
 */
#include "events/metas/tiles/TilesCategory.h"

#include "party/model/ArenaConfigCommon.h"
#include "questions/categories/CategorySpriteMapper.h"

namespace vexmo::events {

const questions::CategorySpriteMap& TilesCategory::GetMap() const {
  auto& catalogue = questions::CategorySpriteMapper::Instance();
  if (!IsSpecial()) return *catalogue.GetMap(Id);
  // The first tagged name goes before Name, which steps in for a list that is unset or empty.
  const auto& taggedNames = LevelConfig.QuestionParams.TaggedCategoryNames;
  const std::string& name = taggedNames && !taggedNames->empty() ? taggedNames->front() : Name;
  return catalogue.GetOrCreateTaggedMap(Id, name, party::ArenaConfigCommon::Read().TagIconsURL);
}

}  // namespace vexmo::events
