/*
 * Searches a round's categories in order; the pointer returned aims into `categories` and is null
 * without a match.
 */
#include "questions/models/QuestionsDataModel.h"

#include <algorithm>

namespace vexmo::questions {

const CategoryDataModel* QuestionsRoundDataModel::GetCategoryById(std::string_view id) const {
  const auto found = std::ranges::find(categories, id, &CategoryDataModel::id);
  return found == categories.end() ? nullptr : &*found;
}

}  // namespace vexmo::questions
