/*
 * Builds a category from its id and a colour, looking up the name for regular ids.
 */
#include "questions/categories/CategoriesHelper.h"

#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"

namespace vexmo::questions {

std::string CategoriesHelper::GetCategoryName(const std::string& id) {
  // Ids are compared as text, so "7" matches but "07" gives an empty name.
  for (int number = 1; number <= RegularCategories; ++number)
    if (id == std::to_string(number))
      return Replace(services::Localisation::Text("pick_category_name_display_" + id), "\\n", "\n");
  return "";
}

CategoryDataModel CategoriesHelper::CreateCategoryDataModel(const std::string& id, Colour colour) {
  // std::size counts the closing null, so 8 - 1 keeps seven characters.
  return {id, GetCategoryName(id), ColourText(colour).substr(0, std::size("#RRGGBB") - 1)};
}

}  // namespace vexmo::questions
