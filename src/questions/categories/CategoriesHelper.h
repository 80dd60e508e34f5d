#pragma once

#include "questions/models/CategoryDataModel.h"

namespace vexmo::questions {

class CategoriesHelper {
 public:
  static constexpr int RegularCategories = 21;  // their ids count from "1"

  // In the player's language, with its line break. Empty for what is no regular category.
  static std::string GetCategoryName(const std::string& id);
  static CategoryDataModel CreateCategoryDataModel(const std::string& id, Colour colour);
};

}  // namespace vexmo::questions
