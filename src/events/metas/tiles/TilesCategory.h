#pragma once

#include "events/model/ComponentConfigs.h"

namespace vexmo::questions {
class CategorySpriteMap;
}

namespace vexmo::events {

struct TilesCategory {
  static constexpr const char* Special = "Special";  // a tag in place of a regular category

  std::string Type;
  std::string Id;
  std::string Name;
  events::LevelConfig LevelConfig;

  bool IsSpecial() const { return Type == Special; }
  const questions::CategorySpriteMap& GetMap() const;  // a special one is added to the catalogue

  static constexpr auto Fields() {
    using C = TilesCategory;
    return FieldTable(Field("Type", &C::Type), Field("Id", &C::Id), Field("Name", &C::Name),
                      Field("LevelConfig", &C::LevelConfig));
  }
};

}  // namespace vexmo::events
