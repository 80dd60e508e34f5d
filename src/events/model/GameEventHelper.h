#pragma once

#include "events/model/ComponentConfigs.h"
#include "questions/models/CategoryDataModel.h"

namespace vexmo::events {

class GameEventHelper {
 public:
  // Players of one namespace share rooms: en_GB, or en_GB-l:gold.
  static std::string GetRoomNamespace(const std::optional<std::string>& league);
  // The category that a game mode shows for this level.
  static questions::BaseCategoryDataModel GetCategoryBaseModel(std::string_view categoryId, const LevelConfig& level);
};

}  // namespace vexmo::events
