/*
 * Turns category ids from text into numbers, in the order of CategoryData; one that doesn't parse
 * keeps its place as 0.
 */
#include "solo/QuestionRunData.h"

#include "engine/core/Numbers.h"

namespace vexmo::solo {

int QuestionRunData::CategoryNumber(const std::string& id) { return ParseInteger(id).value_or(0); }

std::vector<int> QuestionRunData::CategoryIds() const {
  std::vector<int> ids;
  for (const auto& category : CategoryData) ids.push_back(CategoryNumber(category.id));
  return ids;
}

}  // namespace vexmo::solo
